/*
 * Answers what a button or a detail screen asks of an item: which action it offers, whether and
 * for what price it can be built, and which stats to show. The action follows from the kind, from
 * IsOwned and from Count. Build costs and requirements come from ItemActionDataContainer, which
 * has to be set beforehand; while it is null, costs are null and requirements count as met. Stats
 * are passed on to the officer or the blueprint behind the item.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What its button offers, what building from it costs, and the stats of what it stands for.</summary>
public partial class InventoryItem
{
    /// <summary>What building from a blueprint costs and takes.</summary>
    public ActionDataContainer ItemActionDataContainer { get; set; }

    public ActionType InventoryAction
    {
        get
        {
            // What is still on offer can't be acted on as a possession, so this comes before any
            // look at the kind.
            if (IsRewardOrShopItem)
                return ActionType.Invalid;

            // IsOwned alone isn't enough, since an owned item may have run down to 0. A consumable
            // with Count 0 gives Purchase when it is owned, but Invalid when it isn't owned and
            // would activate by itself.
            var isThere = IsOwned && Count >= 1;
            return ItemType switch
            {
                InventoryItemType.InventoryChest or InventoryItemType.InventoryResourceBatch => isThere ? ActionType.Claim : ActionType.Invalid,
                InventoryItemType.InventoryResource => ResourceSpec?.Subtype switch
                {
                    ResourceSubtype.RawMaterial or ResourceSubtype.RefinedMaterial or ResourceSubtype.ResourceBatch or ResourceSubtype.ScrappedMaterial =>
                        isThere ? ActionType.Purchase : ActionType.Invalid,
                    ResourceSubtype.PeaceShieldToken => WasUsedFromChestSummary ? ActionType.View : isThere ? ActionType.Claim : ActionType.Purchase,
                    _ => ActionType.Invalid
                },
                InventoryItemType.InventoryConsumable => isThere ? ActionType.Claim
                    : !IsOwned && ConsumableSpec?.AutomaticActivation == true ? ActionType.Invalid : ActionType.Purchase,
                _ when IsOfficer || IsTech => Owned != null ? ActionType.Manage : ActionType.Invalid,
                _ => ActionType.Invalid
            };
        }
    }

    /// <summary>The kind and the detail that choose the text of its button.</summary>
    public int[] ButtonContextIdentifierParameters => ItemType switch
    {
        InventoryItemType.InventoryStack => [(int)ItemType, Count == 1 ? 1 : 0],
        InventoryItemType.InventoryConsumable => Count >= 1 ? [(int)ItemType, (int)(ConsumableSpec?.ConsumableType ?? 0)] : [0, 0],
        InventoryItemType.InventoryResource => Count >= 1 && ResourceSpec?.Subtype is ResourceSubtype.RawMaterial or ResourceSubtype.RefinedMaterial
            or ResourceSubtype.ResourceBatch or ResourceSubtype.Material or ResourceSubtype.PeaceShieldToken or ResourceSubtype.ScrappedMaterial
            ? [(int)ItemType, WasUsedFromChestSummary ? -(int)ResourceSpec.Subtype : (int)ResourceSpec.Subtype]
            : [0, 0],
        _ => [(int)ItemType, 0]
    };

    /// <summary>
    /// Not the same as InventoryAction for each kind: a stack gives Claim here though
    /// InventoryAction gives Invalid for it, while a chest gives Invalid here whatever its count.
    /// </summary>
    public ActionTypeMask SupportedActions => ItemType switch
    {
        InventoryItemType.InventoryStack => ActionType.Claim,
        InventoryItemType.InventoryResource or InventoryItemType.InventoryConsumable => InventoryAction,
        _ when IsOfficer || IsTech => InventoryAction,
        _ => ActionType.Invalid
    };

    public ActionTypeMask EnabledActions => SupportedActions;
    public Domain Domain => Domain.Resources;

    bool IsBlueprint => ItemType == InventoryItemType.InventoryBlueprint;

    /// <summary>
    /// A missing container or list makes the left side null, and null != false is true, so unknown
    /// requirements don't block. Only a requirement that is there and not met gives false.
    /// </summary>
    public bool AreAllRequirementsMet() => !IsBlueprint || ItemActionDataContainer?.Requirements?.All(static requirement => requirement.IsMet) != false;

    /// <summary>
    /// The type asked for plays no part. Blueprints are Ready or Disabled_Requirement, and other
    /// kinds stay Unknown.
    /// </summary>
    public ActionStatus GetActionStatus(ActionType type) => !IsBlueprint ? ActionStatus.Unknown
        : BlueprintStatus == BlueprintState.UnlockedSchematics && AreAllRequirementsMet() ? ActionStatus.Ready
        : ActionStatus.Disabled_Requirement;

    public IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) => IsBlueprint && type == ActionType.Purchase ? ItemActionDataContainer?.ReadOnlyCost : null;
    public ITimerData? GetActionTimeCost(ActionType type) => IsBlueprint && type == ActionType.Purchase ? ItemActionDataContainer?.Duration : null;
    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => IsBlueprint ? ItemActionDataContainer?.ReadOnlyRequirements : null;
    /// <summary>
    /// Not limited to blueprints like the costs above, because SetInstantCost can give any item a
    /// container.
    /// </summary>
    public ResourceCostData? GetInstantCost(ActionType type) => ItemActionDataContainer?.InstantCost;
    public int RemapReactiveFlag(int type) => 0;
    public int GetGeneration() => HullSpec?.Generation ?? 0;

    /// <summary>
    /// Replaces the whole container, so costs, requirements and duration set earlier are gone. The
    /// empty list of requirements then counts as met.
    /// </summary>
    public void SetInstantCost(ResourceCostData instantCost) =>
        ItemActionDataContainer = new ActionDataContainer(new CostList(), [], instantCost, new TimerDataContext(0));

    public IProgressData GetStat(StatType type) => GetStat(type, LevelOfStats);
    /// <summary>
    /// Without a source the answer is ProgressData.Zero, so callers needn't check for a missing
    /// officer or blueprint.
    /// </summary>
    public IProgressData GetStat(StatType type, int level) => StatSource?.GetStat(type, level) ?? ProgressData.Zero;
    /// <summary>
    /// The tier is ignored; the answer is that of the level alone.
    /// </summary>
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type, level);
    public bool IsHighlighted(StatType type) => IsHighlighted(type, LevelOfStats);
    public bool IsHighlighted(StatType type, int level) => StatSource?.IsHighlighted(type, level) == true;
    /// <summary>
    /// For a blueprint the list of stats comes from the hull, while their values come from
    /// BlueprintSpec through StatSource.
    /// </summary>
    public StatType[]? GetSupportedStats() => IsBlueprint ? HullSpec?.GetSupportedStats() : StatSource?.GetSupportedStats();

    int LevelOfStats => ItemType == InventoryItemType.InventoryOfficer ? Officer?.Level ?? 0 : 0;

    /// <summary>
    /// The hull may be known without a blueprint, as for an item made from a HullSpec alone.
    /// BlueprintSpec is then null, and so is the source.
    /// </summary>
    IStatData? StatSource => ItemType switch
    {
        InventoryItemType.InventoryOfficer => Officer,
        InventoryItemType.InventoryBlueprint when HullSpec != null => BlueprintSpec,
        _ => null
    };
}
