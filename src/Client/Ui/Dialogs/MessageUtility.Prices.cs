using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Client.UI;

/// <summary>What the player can't pay, and the ways out of it.</summary>
public static partial class MessageUtility
{
    static readonly LocaleTextContext SharedPremiumConversionDialogTitle = Common("shared_premium_conversion_dialog_title");
    static readonly LocaleTextContext SharedPremiumConversionDialogBody = Common("shared_premium_conversion_dialog_body");
    static readonly LocaleTextContext SharedPremiumSingleConversionBody = Common("shared_single_premium_conversion");
    static readonly LocaleTextContext SharedConvert = Common("shared_convert_caps");
    static readonly LocaleTextContext SharedCantAffordTitle = Common("shared_cannot_afford_title");
    static readonly LocaleTextContext SharedCantAffordBody = Common("shared_cannot_afford_body");
    static readonly LocaleTextContext SharedCannotAffordPremiumTitle = Common("shared_not_enough_lumerac_title");
    static readonly LocaleTextContext SharedCannotAffordPremiumBody = Common("shared_not_enough_lumerac_body");
    static readonly LocaleTextContext SharedShopClosed = Common("shared_not_enough_lumerac_shop_closed");
    static readonly LocaleTextContext SharedShopButton = Common("shared_shop_button");

    public static void ShowCannotAffordHardCost() => MessageBox.Show(GetCannotAffordHardCost());

    public static MessageBoxContext GetCannotAffordHardCost()
    {
        if (!SectionSceneChangeController.IsOpen(SectionID.Shop_List))
            return NewBox(ButtonLayoutMode.Ok, ButtonColorMode.Blue, SharedCannotAffordPremiumTitle, SharedShopClosed);

        var box = NewBox(ButtonLayoutMode.Custom, ButtonColorMode.NavyGreen, SharedCannotAffordPremiumTitle, SharedCannotAffordPremiumBody);
        box.CustomButtonLeftKey = Button(SharedCancel, ButtonAppearanceType.Secondary);
        box.CustomButtonRightKey = Button(SharedShopButton, ButtonAppearanceType.Primary);
        box.OnSelection = OnAccept(static () => SectionID.Shop_List.Enter(ShopCategory.Lumerac));
        return box;
    }

    /// <summary>Lists how much is missing of each.</summary>
    public static void ShowCannotAffordInListForm(IList<ResourceCostData> resDatas)
    {
        if (ResourcesUtilities.GetShortfallList(resDatas) is not { Count: > 0 } missing || ListOf(missing) is not { } list)
            return;

        var box = NewBox(ButtonLayoutMode.Ok, ButtonColorMode.Blue, SharedCantAffordTitle, WithParameters(SharedCantAffordBody, list));
        Errors.AddError(box);
    }

    /// <summary>Offers what is missing for the premium currency.</summary>
    public static void DoPopUpPremiumConversionMessage(List<ResourceCostData> missing, ResourceData price, Action onAccept, Func<bool>? isStillTrue = null)
    {
        var description = WithParameters(missing.Count == 1 ? SharedPremiumSingleConversionBody : SharedPremiumConversionDialogBody,
            LocaleUtilities.List(AmountsOf(missing)), LocaleUtilities.Amount(price));
        var box = NewBox(ButtonLayoutMode.Custom, ButtonColorMode.NavyGreen, SharedPremiumConversionDialogTitle, description);
        box.CustomButtonLeftKey = Button(SharedCancel, ButtonAppearanceType.Secondary);
        box.CustomButtonRightKey = Button(SharedConvert, ButtonAppearanceType.Primary);
        box.CustomButtonRightKey.LayoutType = ButtonLayoutType.LabelAndCost;
        box.CustomButtonRightKey.ResourceData = price;
        box.IsStillTrue = isStillTrue;
        box.Ask(onAccept);
    }

    /// <summary>A line for each resource; null when one of them has no name.</summary>
    static string? ListOf(List<ResourceCostData> shortfall) => shortfall.Exists(static cost => cost.Spec?.IdRefs == null) ? null : string.Join('\n', AmountsOf(shortfall));

    static IEnumerable<string> AmountsOf(List<ResourceCostData> shortfall) => ResourcesUtilities.GetShortfallResourceData(shortfall).Select(LocaleUtilities.Amount);
}
