namespace Vantro.Orvex.Shop;

/// <summary>Leads to the crates that members of the alliance have given to the player.</summary>
public class AllianceChestShopDirector : ShopGenericDirector
{
    [Stored] BundleGroupConfigList _shopCategories;

    protected override int SemaphoreGameEvent => (int)GameEvents.SHOP_UI_LOAD;

    protected override bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) => Say(CheckFeedback.Ok, ref answer);

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var context = _shopSectionContext!;
        context.SupportedBundleGroups = _shopCategories;
        context.BundleGroup = _shopCategories.GetBundleGroupForCategory(ShopCategory.FirstTimeAlliance);
        InitShopSortComparer();
        context.PlayerChests = AllianceManager.Instance.GetContributionBundles().ToList();
        base.OnSectionEnterActivate(status, storage, ref answer);
        return Say(CheckFeedback.Ok, ref answer);
    }
}
