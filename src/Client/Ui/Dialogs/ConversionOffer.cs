using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Offers what is missing of a price for the premium currency, and buys it. Meanwhile the buttons of the dialog are busy.</summary>
public static class ConversionOffer
{
    static PlayerResourcesManager Resources => PlayerResourcesManager.Instance;

    /// <param name="bought">Now the price can be paid.</param>
    /// <param name="failed">Called when the player declines, and when the purchase fails.</param>
    public static void Show(List<ResourceCostData> costs, Action bought, Action? failed)
    {
        var missing = ResourcesUtilities.GetShortfallResourceData(costs);
        var price = Resources.ResourceToHardCurrency(missing);
        var owned = Resources.GetMainHardCurrency();
        if (price == null || owned == null)
        {
            MessageUtility.ShowCannotAffordInListForm(ResourcesUtilities.GetShortfallList(costs));
            return;
        }

        MessageUtility.DoPopUpPremiumConversionMessage(ResourcesUtilities.GetShortfallList(costs), price, Buy, failed, listForm: false, autoDismiss: true);

        void Buy()
        {
            if (owned.Amount < price.Amount)
            {
                MessageUtility.ShowCannotAffordHardCost();
                return;
            }

            SemaphoreManager.RaiseSemaphore(MessageBox.SemaphoreCategoryAsInt);
            Resources.BuyResources(missing, new CallbackContainer<int>(_ =>
            {
                Unlock();
                bought();
            }, _ =>
            {
                Unlock();
                MessageUtility.ShowCannotAffordHardCost();
                failed?.Invoke();
            }, CallbackErrorHandling.HandleError));
        }
    }

    static void Unlock() => SemaphoreManager.ClearSemaphore(MessageBox.SemaphoreCategoryAsInt);
}
