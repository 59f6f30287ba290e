#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>An officer of the player, or one made up for somebody else's fleet.</summary>
public partial class Officer : IStatData, IStatModifierData, IActionData, IProgressProviderState, IBuffComparer
{
    public Officer(OfficerSpec spec, int level, long rank, DeployedFleetType owningFleetType) : this() =>
        (Spec, Level, RankIndex, OwningFleetType) = (spec, level, (int)rank, owningFleetType);

    public OfficerSpec Spec { get; set; }

    /// <summary>The player's fleet that he serves on, if any.</summary>
    public FleetPlayerData AssignedFleet { get; set; }
    public AwayAssignmentInstance AwayAssignment { get; set; }
    public FactionSpec FactionSpec { get; set; }
    public IDictionary<int, OfficerCoreStatSpec> OfficerCoreStatSpec { get; set; }
    public OfficerIntelRequirementSpec NextLevelIntelSpec { get; set; }
    public CoreStats CoreStats { get; set; }
    public ProgressData Progress { get; set; }
    public float MaxStrength { get; set; }
    public int OverallMaxLevel { get; set; }
    public int OverallMaxRank { get; set; }
    public IDictionary<int, int> StatMaxima { get; set; }
    public DeployedFleetType OwningFleetType { get; set; } = DeployedFleetType.Player;
    public bool JustUnlocked { get; set; }
    public bool NeedsHostileHighlight { get; set; }

    public SynergyBuffData CaptainsManeuver { get; set; }
    public BuffData OfficerAbility { get; set; }
    public BuffData BelowDeckAbility { get; set; }
    public IBuffData[] Abilities => [CaptainsManeuver, OfficerAbility, BelowDeckAbility];

    /// <summary>What the fleet's buffs do to him.</summary>
    public StatModifierContainer OfficerStatModifiers { get; private set; }

    [NotBuilt] public OfficerState State => OfficerState.Unassigned;
    [NotBuilt] public bool IsLocked => false;
    [NotBuilt] public int CurrentRank => 0;
    [NotBuilt] public OfficerRank RankModel => null;
    [NotBuilt] public int RankIndexExpanded => 0;
    [NotBuilt] public bool IsMaxed => false;
    [NotBuilt] public bool IsAssignedToAwayTeam => false;
    [NotBuilt] public int ProgressState => -1;

    [NotBuilt] public int ModuleID => -1;
    [NotBuilt] public long FactionID => -1;
    [NotBuilt] public long HullID => -1;
    [NotBuilt] public HullType HullType => HullType.Any;
    [NotBuilt] public int Grade => -1;
    [NotBuilt] public bool IsDeployed => false;
    [NotBuilt] public bool IsDestroyed => false;
    [NotBuilt] public bool IsStarbaseModule => false;
    [NotBuilt] public long ResourceID => -1;
    [NotBuilt] public List<IBuffData> AdditionalBuffs => null;

    [NotBuilt] public ActionTypeMask SupportedActions => default;
    [NotBuilt] public ActionTypeMask EnabledActions => default;
    [NotBuilt] public Domain Domain => Domain.Invalid;

    [NotBuilt] public object[] GetTooltipDescriptionParams() => null;

    [NotBuilt] public IProgressData GetStat(StatType type) => ProgressData.Zero;
    [NotBuilt] public IProgressData GetStat(StatType type, int level) => ProgressData.Zero;
    [NotBuilt] public IProgressData GetStat(StatType type, int level, int rank) => ProgressData.Zero;
    [NotBuilt] public bool IsHighlighted(StatType type) => false;
    [NotBuilt] public bool IsHighlighted(StatType type, int level) => false;
    [NotBuilt] public StatType[] GetSupportedStats() => [];
    [NotBuilt] public double GetValueModifier(StatType type) => 0;
    [NotBuilt] public double GetValueModifier(StatType type, int tier) => 0;
    [NotBuilt] public double GetPercentageModifier(StatType type) => 0;
    [NotBuilt] public double GetPercentageModifier(StatType type, int tier) => 0;
    [NotBuilt] public double GetOfficerRatingFactor(int rank) => 1;

    public void ClearModifiers()
    {
        OfficerStatModifiers ??= new StatModifierContainer(this);
        OfficerStatModifiers.Reset();
    }

    [NotBuilt]
    public void SetModifiersOverride(StatModifierContainer container)
    {
    }

    [NotBuilt]
    public void ClearModifiersOverride()
    {
    }

    [NotBuilt]
    public void UpdateFleetState()
    {
    }

    [NotBuilt] public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Unsupported;
    [NotBuilt] public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type) => null;
    [NotBuilt] public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type, int index) => null;
    [NotBuilt] public ITimerData GetActionTimeCost(ActionType type) => null;
    [NotBuilt] public ITimerData GetActionTimeCost(ActionType type, int index) => null;
    [NotBuilt] public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type) => null;
    [NotBuilt] public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type, int index) => null;
    [NotBuilt] public ResourceCostData GetInstantCost(ActionType type) => null;
    [NotBuilt] public bool CanDoInstantAction(ActionType type) => false;
    [NotBuilt] public IJob GetActionJob(ActionType type) => null;
    [NotBuilt] public int RemapReactiveFlag(int type) => 0;
    [NotBuilt] public int GetGeneration() => 0;
}

public enum OfficerState
{
    Undefined = -1, Locked, Unassigned, Assigned
}
