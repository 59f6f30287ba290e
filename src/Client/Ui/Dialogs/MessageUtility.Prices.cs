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

    public static void DoPopUpPremiumConversionMessage(
        IList<ResourceCostData> totalCost, ResourceCostData? hardCost, Action onAccept, Action? onDecline, bool listForm, bool autoDismiss) =>
        DoPopUpPremiumConversionMessage(totalCost, hardCost?.Cost, onAccept, onDecline, listForm, autoDismiss);

    /// <summary>Offers what is missing for the premium currency.</summary>
    /// <param name="listForm">Lists each missing resource instead of their number.</param>
    /// <param name="autoDismiss">False keeps the box open until the purchase is through.</param>
    public static void DoPopUpPremiumConversionMessage(
        IList<ResourceCostData> totalCost, ResourceData? hardCost, Action onAccept, Action? onDecline, bool listForm, bool autoDismiss)
    {
        if (totalCost is not { Count: > 0 } || hardCost == null || onAccept == null)
        {
            var missing = totalCost is not { Count: > 0 } ? "total cost list is null or empty" : hardCost == null ? "hard cost is null" : "onAccept callback is null";
            Debug.LogError($"{nameof(MessageUtility)}::DoPopUpPremiumConversionMessage – Cannot show message as {missing}.");
            return;
        }

        var description = DescribeConversion(ResourcesUtilities.GetShortfallList(totalCost), hardCost, listForm);
        if (description == null)
            return;

        var box = NewBox(ButtonLayoutMode.Custom, ButtonColorMode.NavyGreen, SharedPremiumConversionDialogTitle, description);
        box.AutoDismissOnAccept = autoDismiss;
        box.CustomButtonLeftKey = Button(SharedCancel, ButtonAppearanceType.Secondary);
        box.CustomButtonRightKey = Button(SharedConvert, ButtonAppearanceType.Primary);
        box.CustomButtonRightKey.LayoutType = ButtonLayoutType.LabelAndCost;
        box.CustomButtonRightKey.ResourceData = hardCost;
        box.Ask(onAccept, onDecline);
    }

    static LocaleTextContext? DescribeConversion(List<ResourceCostData> shortfall, ResourceData hardCost, bool listForm)
    {
        if (listForm)
            return ListOf(shortfall) is { } list ? WithParameters(SharedCantAffordBody, list) : null;

        var (missing, price) = (LocaleUtilities.List(AmountsOf(shortfall)), LocaleUtilities.Amount(hardCost));
        return WithParameters(shortfall.Count == 1 ? SharedPremiumSingleConversionBody : SharedPremiumConversionDialogBody, missing, price);
    }

    /// <summary>A line for each resource; null when one of them has no name.</summary>
    static string? ListOf(List<ResourceCostData> shortfall) => shortfall.Exists(static cost => cost.Spec?.IdRefs == null) ? null : string.Join('\n', AmountsOf(shortfall));

    static IEnumerable<string> AmountsOf(List<ResourceCostData> shortfall) => ResourcesUtilities.GetShortfallResourceData(shortfall).Select(LocaleUtilities.Amount);
}
