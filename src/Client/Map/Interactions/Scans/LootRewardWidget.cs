/*
 * Lists the resources a scan found, with their total, a limit and a warning. The rows are built
 * once a context is bound, while SetWidgetData fills in the figures and picks the fleet or the
 * starbase rule by TargetType. The total is worked out there once and handed to whichever rule
 * applies.
 */
#nullable disable
using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>What a scan has found to take, and whether the target's hold is full.</summary>
public class LootRewardWidget : Widget<QuickScanAbstractData>
{
    [Stored(Optional = true)] BaseListContainer _rewardDynamicListContainer;
    [Stored(Optional = true)] TextLocalizer _lootValue;
    [Stored(Optional = true)] TextLocalizer _lootLimit;
    [Stored(Optional = true)] SceneObject _warningContainer;

    /// <summary>
    /// A missing context or list counts as 0, as does an empty list. The sum is taken anew at each
    /// read, and Sum throws on overflow instead of wrapping.
    /// </summary>
    public long TotalAmount => m_context?.ResourceDataList?.Sum(static resource => resource.Amount) ?? 0;

    protected override void OnDidBindContext()
    {
        if (_rewardDynamicListContainer != null)
            _rewardDynamicListContainer.ClearAndGenerateContents(DataProvider, m_context.ResourceDataList);
    }

    protected override void OnAboutToReleaseContext() => ClearList();

    protected override void SetWidgetData()
    {
        var total = TotalAmount;
        if (_lootValue != null)
            _lootValue.SetTextParameters(total);
        if (m_context.TargetType == QuickScanTargetType.STARBASE)
            SetStarbaseData(total);
        else if (m_context.TargetType == QuickScanTargetType.FLEET)
            SetFleetData(total);
    }

    protected override void ClearWidgetData()
    {
        ClearList();
        if (_lootValue != null)
            _lootValue.ClearTextParameters();
        if (_lootLimit != null)
            _lootLimit.ClearTextParameters();
        Warn(false);
    }

    void SetFleetData(long total)
    {
        // Without a fleet scan that has a ScanResult there is no CargoSpace to compare with, so
        // limit and warning stay untouched.
        if (m_context is not QuickScanFleetDataJSON { ScanResult: { } scan } fleet)
            return;

        // Equality already warns: with a CargoSpace of 500, a total of 500 warns and 499 doesn't.
        Warn(total >= scan.CargoSpace);
        if (_lootLimit != null)
            _lootLimit.SetTextParameters(scan.CargoSpace, fleet.MaxCargo);
    }

    void SetStarbaseData(long total)
    {
        Warn(false);
        // A starbase has no hold to fill, so the total is its own limit: 300 is shown with 300.
        if (_lootLimit != null)
            _lootLimit.SetTextParameters(total, total);
    }

    void Warn(bool isFull)
    {
        if (_warningContainer != null)
            _warningContainer.SetActive(isFull);
    }

    void ClearList()
    {
        if (_rewardDynamicListContainer != null)
            _rewardDynamicListContainer.ClearContents();
    }
}
