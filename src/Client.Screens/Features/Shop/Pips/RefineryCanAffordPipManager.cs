using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>What the player could refine.</summary>
public class RefineryCanAffordPipManager : CanAffordBundlePipManager
{
    const int RefineryModule = 31;
    const PipType NoPip = (PipType)(-1);

    static readonly Dictionary<ShopCategory, PipType> s_types = new()
    {
        [ShopCategory.Refining_Event] = PipType.CanAffordRefineryEvent, [ShopCategory.Refining_Lumerac] = PipType.CanAffordRefineryLumerac,
        [ShopCategory.Refining_Materials] = PipType.CanAffordRefineryMaterials, [ShopCategory.Refining_Resources] = PipType.CanAffordRefineryResources,
        [ShopCategory.Refining_Ship_Parts] = PipType.CanAffordRefineryShipParts, [ShopCategory.Refining_Dunmara] = PipType.CanAffordRefineryDunmara,
        [ShopCategory.Refining_Territory_Capture] = PipType.CanAffordRefineryTerritory, [ShopCategory.Refining_Amalgam] = PipType.CanAffordRefineryAmalgam,
        [ShopCategory.Refining_YVQ] = PipType.CanAffordRefineryYVQ, [ShopCategory.Refining_Artifacts] = PipType.CanAffordRefineryArtifacts,
        [ShopCategory.Refining_Corlith] = PipType.CanAffordRefineryCorlith, [ShopCategory.Refining_Forbidden_Tech] = PipType.CanAffordRefineryForbiddenTech,
        [ShopCategory.Refining_Pelvarin] = PipType.CanAffordRefineryPelvarin, [ShopCategory.Refining_Sigma_Resources] = PipType.CanAffordRefinerySigma
    };

    static readonly ShopCategoryMask s_relevantCategories = s_types.Keys.Aggregate(default(ShopCategoryMask), static (mask, category) => mask + category);

    static PipManager Pips => Hub.PipManager;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref ShopEvents.PurchaseCompletedEvent, OnPurchaseCompleted);
        Hear(ref ModuleData.OnModuleUpgradedStatic, OnModuleUpgraded);
        Hear(ref FleetEvents.ShipsAddedEvent, OnShipsAdded);
        Hear(ref SectionManager.Leaving, OnLeaveSection);
    }

    public override bool IsCategoryRelevant(ShopCategory category) => s_relevantCategories.Contains(category);
    public override PipType GetPipForCategory(ShopCategory category) => s_types.GetValueOrDefault(category, NoPip);

    /// <summary>The store tells what can be paid.</summary>
    public override void PrefetchBundles() => FetchBundlesForCategories(s_relevantCategories);

    public void FetchBundlesForCategories(ShopCategoryMask categories) => Pips.PipScheduler.FetchOffers(categories, static () => { }, OnFetchFailed);

    /// <summary>The player has seen the shelf: what they could have there is no news any more.</summary>
    public void ClearPipsByShopCategory(ShopCategory category)
    {
        // Some that were there at first have made room for better ones.
        foreach (var offer in (Hub.ShopSceneManager.GetBundlesFromCache(category) ?? []).Where(offer => _bundleIds.Contains(offer.Id) && offer.CanBePurchased()))
            NewFlagType.AffordableStoreItem.SetSeen(offer.Id);
        _bundlesCanAfford.GetValueOrDefault(category)?.Clear();
        GetPipForCategory(category).SetCount(0);
    }

    static void OnFetchFailed(GSError? error)
    {
        if (error != null)
            error.Show();
    }

    void OnPurchaseCompleted(Bundle bought)
    {
        var category = (ShopCategory)bought.Category;
        if (!IsCategoryRelevant(category))
            return;
        Pips.PipScheduler.FetchOffers(category, () =>
        {
            if (Hub.ShopSceneManager.GetBundlesFromCache(category) is { Count: > 0 } offers)
                OnCanAfford(category, [.. offers]);
        }, OnFetchFailed);
    }

    void OnModuleUpgraded(ModuleData module)
    {
        if (module is not { ModuleID: RefineryModule, CurrentLevel: 1 })
            return;
        ModuleData.OnModuleUpgradedStatic -= OnModuleUpgraded;
        PrefetchBundles();
    }

    /// <summary>What it brings home can be refined from now on.</summary>
    void OnShipsAdded(List<Ship> ships)
    {
        if (ships.Exists(static ship => ship.HullId == ShopListScrollerViewController.ShipOfNotes))
            FetchBundlesForCategories(default(ShopCategoryMask) + ShopCategory.Refining_YVQ);
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._04_SectionWasDeactivated && status.CurrentSection == SectionID.Shop_Refining_List && status.NextSection != SectionID.Shop_Showcase
            && (SectionSceneChangeController.IsNavigationSection(status.NextSection) || SectionSceneChangeController.IsStarbaseSection(status.NextSection)))
            ClearAllPips();
        return CheckFeedback.Ignore;
    }

    void ClearAllPips()
    {
        foreach (var category in s_types.Keys)
            ClearPipsByShopCategory(category);
    }
}
