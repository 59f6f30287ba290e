namespace Vantro.Orvex.Shop;

/// <summary>Leads into the shop from anywhere. Within it, it turns to another shelf.</summary>
public class GoToShopUIButton : UiBehaviour
{
    [Stored] GenericButtonWidget _goToShopUIButton;

    /// <summary>Opens <see cref="_targetCategory"/>, and not where the shop begins.</summary>
    [Stored] bool _customCategory;
    [Stored] BundleGroupConfig _targetCategory = new(ShopCategory.Chests, CurrencyType.Virtual, true);

    protected override void OnEnabled() => OnClick(_goToShopUIButton, GoToShopUI);

    public void GoToShopUI()
    {
        if (!SectionID.Shop_List.IsCurrent)
            SectionID.Shop_List.Enter(_customCategory ? _targetCategory : ShopCategory.Lumerac);
        else if (ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_List) is { } context && context.SupportedBundleGroups != null)
            context.BundleGroup = _customCategory ? _targetCategory : context.SupportedBundleGroups.GetBundleGroupForCategory(ShopCategory.Lumerac);
        AnalyticsSystem.PostTap("ux", SceneObject.Name);
    }
}
