using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// An officer of the player, who stays the same object whatever the server sends; or one made up for somebody else's fleet. What isn't on
/// the wire, <see cref="BaseOfficerService"/> fills in.
/// </summary>
public partial class Officer
{
    public Officer(OfficerSpec spec, int level, long rank, DeployedFleetType owningFleetType) : this() =>
        (Spec, Level, RankIndex, OwningFleetType) = (spec, level, (int)rank, owningFleetType);

    public partial class DirtyFlagsConsts
    {
        public const int ActionStatus = 0x2;
        public const int ActionCost = 0x4;
        public const int FleetState = 0x100;
        public const int AssignedFleet = 0x200;
        public const int EnabledActions = 0x400;
        public const int ActiveTraits = 0x800;
    }

    public HubEvent<Officer> OnOfficerSkillUpgraded;

    [AllowNull]
    public OfficerSpec Spec { get; set; }

    /// <summary>The player's fleet on which the officer serves, if any.</summary>
    public FleetPlayerData? AssignedFleet
    {
        get;
        set
        {
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.AssignedFleet);
            field = value;
        }
    }

    public AwayAssignmentInstance? AwayAssignment { get; set; }
    public FactionSpec? FactionSpec { get; set; }

    /// <summary>The key is the level. Only commanders have them, whose strength comes of them.</summary>
    public IDictionary<int, OfficerCoreStatSpec>? OfficerCoreStatSpec { get; set; }
    public OfficerIntelRequirementSpec? NextLevelIntelSpec { get; set; }
    public CoreStats CoreStats { get; set; }

    /// <summary>The shards that were found, on the way to the next rank.</summary>
    public ProgressData Progress { get; set; }

    /// <summary>How strong the officer is, by rank and level.</summary>
    public float[][] StrengthMap { get; set; }
    public float MaxStrength { get; set; }
    public int OverallMaxLevel { get; set; }

    /// <summary>Counts from 0.</summary>
    public int OverallMaxRank { get; set; }
    public IDictionary<int, int>? StatMaxima { get; set; }
    public DeployedFleetType OwningFleetType { get; set; } = DeployedFleetType.Player;

    /// <summary>Whether nobody has seen yet that the officer joined.</summary>
    public bool JustUnlocked { get; set; }
    public bool NeedsHostileHighlight { get; set; }

    /// <summary>The captain's manoeuvre, the ability on the bridge, and the one below deck.</summary>
    public IBuffData?[] Abilities { get; } = new IBuffData?[3];

    public SynergyBuffData? CaptainsManeuver
    {
        get => Abilities[0] as SynergyBuffData;
        set => Abilities[0] = value;
    }

    public BuffData? OfficerAbility
    {
        get => Abilities[1] as BuffData;
        set => Abilities[1] = value;
    }

    public BuffData? BelowDeckAbility
    {
        get => Abilities[2] as BuffData;
        set => Abilities[2] = value;
    }

    public OfficerState State => Spec.Ranks.Count == 0 ? OfficerState.Unassigned
        : ShardCount < Spec.Ranks[0].ShardsRequired || JustUnlocked ? OfficerState.Locked
        : AssignedFleetId != 0 || AwayAssignmentInstanceId != 0 ? OfficerState.Assigned
        : OfficerState.Unassigned;

    public bool IsLocked => Level == 0;

    /// <summary>Counts from 0, as the spec's ranks do.</summary>
    public int CurrentRank => Math.Max(0, RankIndex - 1);

    public OfficerRank RankModel => Spec.Ranks[Math.Min(OverallMaxRank, CurrentRank)];

    /// <summary>0 for whoever hasn't joined.</summary>
    public int RankIndexExpanded => Level != 0 ? RankIndex : 0;
    public bool IsMaxed => Level == OverallMaxLevel && CurrentRank == OverallMaxRank;
    public bool IsAssignedToAwayTeam => AwayAssignmentInstanceId != 0;

    public int ProgressState => State == OfficerState.Locked ? 0 : State is OfficerState.Assigned or OfficerState.Unassigned ? 1 : -1;

    /// <summary>What the texts about the officer ask for: the figures of the abilities at their first step, and as they are.</summary>
    public object[]? GetTooltipDescriptionParams() => CaptainsManeuver is not { } maneuver || OfficerAbility is not { } ability ? null
        : [maneuver.BaseValue, maneuver.BaseChance, ability.Value, ability.Chance, BelowDeckAbility?.Value ?? 0, BelowDeckAbility?.Chance ?? 0];

    /// <summary>Tells of every skill that the player improves for a commander.</summary>
    public void SetupOfficerResearch(IList<ResearchTreeSpec> skillTrees, ResearchService researchService)
    {
        foreach (var tree in skillTrees)
        {
            foreach (var project in researchService.GetOrCreateResearchTreeProjects(tree))
            {
                if (project == null)
                    continue;
                researchService.ResolveReferences(project);
                project.DirtyFlagsObservable.Unsubscribe(OnSkillProjectUpgrade);
                project.DirtyFlagsObservable.Subscribe(OnSkillProjectUpgrade);
            }
        }
    }

    void OnSkillProjectUpgrade(int flags)
    {
        if ((flags & ResearchProject.DirtyFlagsConsts.Level) != 0)
            OnOfficerSkillUpgraded.Raise(this);
    }

    // A merge leaves out zeros, and here they say that the officer is free again.
    partial void OnMergeFrom(Officer other)
    {
        Spec = other.Spec ?? Spec;
        (AwayAssignmentInstanceId, AssignedFleetId) = (other.AwayAssignmentInstanceId, other.AssignedFleetId);
        DropFormerFleet();
    }

    partial void CloneClient(Officer us, Officer other)
    {
        us.Spec = other.Spec;
        us.DropFormerFleet();
    }

    void DropFormerFleet()
    {
        if (AssignedFleet != null && AssignedFleet.ID != AssignedFleetId)
            AssignedFleet = null;
    }
}

public enum OfficerState
{
    Undefined = -1, Locked, Unassigned, Assigned
}
