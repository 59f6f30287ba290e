/*
 * Describes one inventory entry by holding the specs and objects for its kind along with ownership
 * and display flags, and answers questions about its actions, progress and stats. The
 * auto-properties are plain storage without side effects, and HullSpec is read through
 * BlueprintSpec on every access. Members marked NotBuilt return constants that do not depend on
 * that storage, so setting IsOwned or Officer alters none of them. Those constants include null,
 * false, zero and Unknown, so a caller has to check each result according to its type.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Stats;

namespace Vantro.OrvexServer.Models;

/// <summary>So many of one thing: owned, won or on offer.</summary>
public partial class InventoryItem : IRewardable, IActionData
{
    /// <summary>Schematics are used up, blueprints are kept.</summary>
    public enum BlueprintState
    {
        /// <summary>
        /// Only Undefined is given a number and the rest count up from it, so Locked is 0 and
        /// IncompleteSchematics is 4. A default value of this enum is therefore Locked, not
        /// Undefined, and a name inserted in the middle shifts the numbers after it.
        /// </summary>
        Undefined = -1, Locked, UnlockedBlueprints, UnlockedSchematics, IncompleteBlueprints, IncompleteSchematics
    }

    /// <summary>Null for what is no blueprint.</summary>
    public BlueprintSpec BlueprintSpec { get; set; }

    /// <summary>Null for what builds no ship.</summary>
    public HullSpec HullSpec => BlueprintSpec?.Hull;

    /// <summary>
    /// Setting one of these specs or objects does not clear the others, so whoever fills the item
    /// has to keep them consistent with its kind.
    /// </summary>
    public ComponentSpec ComponentSpec { get; set; }
    public ConsumableSpec ConsumableSpec { get; set; }
    public WorkerSpec WorkerSpec { get; set; }
    public Cosmetic Cosmetic { get; set; }
    public Officer Officer { get; set; }
    public ForbiddenTech ForbiddenTech { get; set; }
    public ResourceData ResourceData { get; set; }
    /// <summary>
    /// Typed as IRewardable, so it can hold another InventoryItem. IsOwned is stored separately and
    /// does not follow from it.
    /// </summary>
    public IRewardable Owned { get; set; }
    public bool IsOwned { get; set; }
    public bool IsSynthetic { get; set; }
    public bool IsCritical { get; set; }
    public bool IsEquipped { get; set; }
    public bool IsNew { get; set; }
    public bool IsRewardOrShopItem { get; set; }
    public bool WasUsedFromChestSummary { get; set; }
    /// <summary>
    /// Null until assigned, so check it before enumerating.
    /// </summary>
    public List<long> StackContentIDs { get; set; }
    /// <summary>
    /// Stored apart from Amount; writing it does not change what Amount returns.
    /// </summary>
    public long AccumulatedAmount { get; set; }
    public long SyntheticNextUnlockAtLevel { get; set; }

    [NotBuilt] public long RefId => 0;
    [NotBuilt] public long ID => 0;
    [NotBuilt] public long Id => 0;
    [NotBuilt] public bool IsBaked => false;
    [NotBuilt] public ResourceSpec ResourceSpec => null;
    [NotBuilt] public InventoryItemType ItemType => default;
    [NotBuilt] public InventoryItemType ClientSideType => default;
    [NotBuilt] public RarityState Rarity => default;
    [NotBuilt] public IdRefs IdRefs => null;
    [NotBuilt] public long Amount => 0;
    [NotBuilt] public ProgressData Grade => null;
    /// <summary>
    /// Names Undefined outright, because the enum's default would read as Locked.
    /// </summary>
    [NotBuilt] public BlueprintState BlueprintStatus => BlueprintState.Undefined;
    [NotBuilt] public Requirement BlueprintShipyardLevelRequirement => null;
    [NotBuilt] public InventoryItem SourceItem => null;
    [NotBuilt] public bool WasJustUnlocked => false;
    [NotBuilt] public bool IsInstanceUnlocked => false;
    [NotBuilt] public int[] ButtonContextIdentifierParameters => null;
    [NotBuilt] public ActionType InventoryAction => default;

    /// <summary>A rare find that completes what it belongs to.</summary>
    [NotBuilt] public bool Jackpot => false;

    [NotBuilt] public ActionTypeMask SupportedActions => default;
    [NotBuilt] public ActionTypeMask EnabledActions => default;
    [NotBuilt] public Domain Domain => default;

    [NotBuilt] public IProgressData GetProgress(InventoryItemViewState state) => null;
    [NotBuilt] public bool AreAllRequirementsMet() => false;
    [NotBuilt] public object GetSpecificTypeData() => null;

    [NotBuilt]
    public bool TryGetProgress(InventoryItemViewState state, out IProgressData progress)
    {
        // The out parameter must be set even on failure. Null goes with false, so read progress
        // only after a true result.
        progress = null;
        return false;
    }

    /// <summary>
    /// Unknown here, while Job and ModuleData answer Unsupported, so code that tests for
    /// Unsupported alone does not catch an item.
    /// </summary>
    [NotBuilt] public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Unknown;
    /// <summary>
    /// Null rather than an empty list, in both overloads, so a foreach without a null check throws.
    /// </summary>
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
    /// <summary>
    /// Null here, where ModuleData and ResearchProject return ProgressData.Zero, so code that reads
    /// stats from several kinds of object needs a null check for this one.
    /// </summary>
    [NotBuilt] public IProgressData GetStat(StatType type) => null;
    [NotBuilt] public IProgressData GetStat(StatType type, int level) => null;
    [NotBuilt] public IProgressData GetStat(StatType type, int level, int tier) => null;
    [NotBuilt] public bool IsHighlighted(StatType type) => false;
    [NotBuilt] public bool IsHighlighted(StatType type, int level) => false;
    /// <summary>
    /// Null, not an empty array, so its Length can't be read unchecked.
    /// </summary>
    [NotBuilt] public StatType[] GetSupportedStats() => null;
}
