using System;

namespace Vantro.Orvex.Shop;

/// <summary>The buttons that buy so many of an offer.</summary>
public static class ShopShowcaseViewUtils
{
    const int PurchaseCategory = (int)GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE;

    /// <summary>A context of the button's own; null when the offer has no such price.</summary>
    /// <param name="index">Of the price.</param>
    public static GenericButtonContext? GetVirtualButtonContext(Bundle bundle, int index, BundleDataLocaleSettings bundleDataLocale, bool isRefining)
    {
        if (index >= bundle.RollCosts.Count)
            return null;

        var holder = bundle.RollCosts[index];
        var price = holder.BundleCost.CurrentCost.Cost;
        var isFree = price.Amount <= 0;
        if (bundleDataLocale.GetButtonContext(isFree ? BundleButtonType.Claim : BundleButtonType.VirtualPrice, !isFree) is not { } settings)
            return null;

        var button = new GenericButtonContext(settings)
        {
            LayoutType = isFree ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndCost,
            ButtonSize = isFree ? ButtonSize.Large : ButtonSize.Medium
        };
        if (isFree)
            return button;

        button.MainTextContext = new LocaleTextContext((index, holder.Quantity, isRefining) switch
        {
            (0, <= 1, false) => bundleDataLocale.ChestsOnesButtonType,
            (0, <= 1, true) => bundleDataLocale.RefiningOneButtonType,
            (0 or 1, _, false) => bundleDataLocale.ChestsMultipleButtonType,
            (0 or 1, _, true) => bundleDataLocale.RefiningMultipleButtonType,
            (_, _, false) => bundleDataLocale.ChestMaxButtonType,
            (_, _, true) => bundleDataLocale.RefiningMaxButtonType
        })
        { TextParameters = [holder.Quantity], ForceLocalizeParams = true };
        button.ResourceData = price;
        return button;
    }

    /// <param name="buttonContext">Null hides the button.</param>
    /// <param name="textContext">Filled with the button's words, for whoever changes them later.</param>
    public static void ConfigureButton(GenericButtonWidget button, int id, Bundle bundle, GenericButtonContext? buttonContext, Action action, LocaleTextContext? textContext)
    {
        button.SetShown(buttonContext != null);
        if (buttonContext == null)
            return;

        button.SemaphoreButtonListener.SetSemaphoreIdentifiers(PurchaseCategory, id);
        button.SubscribeToOnClick(action);
        textContext ??= new LocaleTextContext();
        textContext.ValueCopy(buttonContext.MainTextContext);
        button.OverrideTextContext(textContext);
        button.OverrideLayout(buttonContext.LayoutType);
        button.OverrideResourceContext(buttonContext.ResourceData);
        button.OverrideButtonSize(buttonContext.ButtonSize);
        button.OverrideInteractable(bundle.CurrentState == BundleState.Ready);
        button.OverrideAppearance(buttonContext.AppearanceType);
        button.OverrideHasRibbon(buttonContext.HasRibbon);
        button.OverrideRibbonTextContext(buttonContext.RibbonTextContext);
    }
}
