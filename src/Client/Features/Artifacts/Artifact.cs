using System;
using System.Collections.Generic;
using System.Linq;
using Resource = Vantro.OrvexServer.Models.Resource;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>A relic of the gates. It is a research project, whose first levels take pieces of the artifact and whose later ones take dust.</summary>
public sealed class Artifact : IEquatable<Artifact>, IDisposable
{
    const int Never = int.MaxValue;

    public Artifact(ResearchProject project, long artifactDustResourceId)
    {
        Project = project;
        UpdateCostData();
        if (CostOf(project.Levels.FirstOrDefault()) is { } pieces)
        {
            ArtifactResourceId = pieces.ResourceId;
            Rarity = SpecManager.Instance.GetResourceSpec(pieces.ResourceId)?.Rarity ?? Rarity.Base;
            var dusting = project.Levels.Skip(1).TakeWhile(level => CostOf(level)?.ResourceId != artifactDustResourceId).Count() + 2;
            DustingLevel = dusting > project.Levels.Count ? Never : dusting;
        }

        HasQuarrantBuff = project.Buffs.Any(static buff => buff is { ModifierType: ClientModifierType.ModQuarrantDamage or ClientModifierType.ModQuarrantDefense });
        project.DirtyFlagsObservable.Subscribe(OnProjectChanged, ResearchProject.DirtyFlagsConsts.ActionCost);

        static Resource? CostOf(ResearchProjectLevel? level) => level?.Costs.FirstOrDefault();
    }

    public ResearchProject Project { get; }
    public Rarity Rarity { get; }

    /// <summary>Null at the last level.</summary>
    public ResourceCostData? UpgradeResourceCostData { get; set; }

    /// <summary>The first level that takes dust.</summary>
    public int DustingLevel { get; } = Never;

    public bool HasQuarrantBuff { get; }

    /// <summary>The resource that the artifact's pieces are.</summary>
    public long ArtifactResourceId { get; }

    public long Id => Project.Id;
    public IdRefs? IdRefs => Project.IdRefs;
    public int Index => Project.Index;

    /// <summary>0 until it is put together.</summary>
    public int CurrentLevel => Project.CurrentLevel;
    public int MaxLevel => Project.MaxLevel;
    public bool IsMaxLevel => CurrentLevel == MaxLevel;
    public bool IsLocked => CurrentLevel == 0;
    public IProgressData CurrentLevelProgress => UpgradeResourceCostData?.CostProgress ?? ProgressData.Zero;
    public bool HasEnoughResources => CurrentLevelProgress.NormalizedValue >= 1;
    public bool CanUpgrade => !IsMaxLevel && HasEnoughResources && AreRequirementsMet();
    public ResourceData? UpgradeResourceData => UpgradeResourceCostData?.Cost;
    public bool IsDustingLevel => CurrentLevel >= DustingLevel;
    public bool DoesNextLevelRequireDust => CurrentLevel + 1 >= DustingLevel;

    public static bool operator ==(Artifact? a, Artifact? b) => ReferenceEquals(a, b) || a?.Equals(b) == true;
    public static bool operator !=(Artifact? a, Artifact? b) => !(a == b);

    public IReadOnlyList<ActionRequirement> GetRequirements() => Project.GetRequirements(ActionType.Upgrade) ?? [];
    public bool AreRequirementsMet() => GetRequirements().All(static requirement => requirement.IsMet);

    public bool Equals(Artifact? other) => other is not null && Equals(Project, other.Project);
    public override bool Equals(object? obj) => Equals(obj as Artifact);
    public override int GetHashCode() => Project?.GetHashCode() ?? 0;

    public void Dispose() => Project.DirtyFlagsObservable.Unsubscribe(OnProjectChanged);

    void OnProjectChanged(int flags) => UpdateCostData();

    void UpdateCostData() => UpgradeResourceCostData = Project.GetActionCost(ActionType.Upgrade)?.FirstOrDefault();
}
