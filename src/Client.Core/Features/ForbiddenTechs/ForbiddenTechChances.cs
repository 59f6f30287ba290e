using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>How likely the next step of a forbidden tech succeeds, and what trying it costs. A screen keeps one and asks for it anew after each try.</summary>
public partial class ForbiddenTechChances : IMutableNetworkData, IReactiveObservable
{
    public ForbiddenTechChances(InventoryItem forbiddenTechInventoryItem) : this() => ForbiddenTechInventoryItem = forbiddenTechInventoryItem;

    public static class DirtyFlagsConsts
    {
        public const int FetchStatus = 0x2;

        /// <summary>Whoever shows them has emptied them, to ask anew.</summary>
        public const int ClearStatus = 0x4;
        public const int EVERYTHING = -1;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public InventoryItem? ForbiddenTechInventoryItem { get; set; }

    /// <summary>Has the price beside what the player owns. Null until the server has named one.</summary>
    public List<ResourceCostData>? UpgradeResourceCostDatas { get; set; }

    public DataStatus FetchStatus { get; set; } = DataStatus.Loading;

    public void UpdateInventoryItem(InventoryItem? forbiddenTechInventoryItem)
    {
        ForbiddenTechInventoryItem = forbiddenTechInventoryItem ?? ForbiddenTechInventoryItem;
        (Type, FetchStatus) = (ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone, DataStatus.Loading);
        ClearChancesData();
    }

    public void ClearChancesData()
    {
        Chances.Clear();
        UpgradeCost.Clear();
    }

    public void SetFetchStatus(DataStatus dataStatus)
    {
        if (FetchStatus == dataStatus)
            return;
        FetchStatus = dataStatus;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.FetchStatus);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>Percent, of all kinds of success together.</summary>
    public float GetTotalUpgradeChance(bool withConsumable) => 100 * Chances
        .Where(chance => chance.ChanceType != ForbiddenTechUpgradeChanceType.ForbiddenTechChanceNone
            && (withConsumable || chance.ChanceType != ForbiddenTechUpgradeChanceType.ForbiddenTechChanceConsumable))
        .Sum(static chance => chance.ChancePercentage);

    /// <inheritdoc cref="GetTotalUpgradeChance"/>
    public float GetChancePercentage(ForbiddenTechUpgradeChanceType upgradeChanceType) =>
        100 * (Chances.FirstOrDefault(chance => chance.ChanceType == upgradeChanceType)?.ChancePercentage ?? 0);

    /// <summary>A merge would add to the chances of the step before, and keep its price after the last one.</summary>
    internal void ReplaceBy(ForbiddenTechChances other)
    {
        ClearChancesData();
        (Type, UpgradeResourceCostDatas) = (ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone, null);
        MergeFrom(other);
    }

    partial void OnMergeFrom(ForbiddenTechChances other) => MeetMinimumChance = other.MeetMinimumChance;
}
