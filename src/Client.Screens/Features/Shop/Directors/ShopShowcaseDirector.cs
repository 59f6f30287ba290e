using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>Owns the screen of one offer. It is entered with the offer, or with a link to one.</summary>
public class ShopShowcaseDirector : ShopGenericDirector
{
    protected override int SemaphoreGameEvent => (int)GameEvents.SHOP_UI_LOAD;

    protected override bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitCheckIfPreviousOkToLeave(status, storage, ref answer);
        if (OfferOf(storage.LastTriggerArgs) != null || _shopSectionContext?.TargetBundle != null)
            return Say(CheckFeedback.Ok, ref answer);

        Debug.LogErrorFormat("[CHESTS UI SCENE MANAGER] On Leave Section : Cannot leave section {0} for section {1} as both the context and args are null.", status.CurrentSection, MySectionId);
        return Say(CheckFeedback.NotOk, ref answer);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_shopSectionContext is { } context && OfferOf(storage.LastTriggerArgs) is { } offer)
        {
            // A link that was followed before has no say in what is shown now.
            context.TargetBundleOverride = null;
            if (storage.LastTriggerArgs is ShopDeeplinkParams link)
                (context.TargetBundleOverride, context.BundleGroup) = (offer, link.Config);
            context.Choose(offer);
            // The way back leads here, also when a present has come meanwhile and nothing is chosen.
            storage.SetState(MySectionId, offer);
            context.TargetSecondaryBundle = offer.SecondaryBundleId != 0 ? SceneManager.GetBundleWithId(offer.SecondaryBundleId) : null;
            SectionResourcesSetter.SetSectionResources(offer, context);
        }

        base.OnSectionEnterActivate(status, storage, ref answer);
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitSleepOrDrop(status, storage, ref answer);
        if ((_shopSectionContext?.TargetBundleOverride ?? _shopSectionContext?.TargetBundle) is { } offer)
            storage.SetState(MySectionId, offer);
        return Say(CheckFeedback.Ok, ref answer);
    }

    /// <summary>An offer that is gone comes without an id.</summary>
    static Bundle? OfferOf(object? argument) => (argument as Bundle ?? (argument as ShopDeeplinkParams)?.Bundle) is { BundleId: not 0 } offer ? offer : null;

    /// <summary>Puts what the offer costs into the bar above it.</summary>
    public static class SectionResourcesSetter
    {
        static CachedService<ResourcesService> _resourcesService;

        public static void SetSectionResources(Bundle bundleData, ShopSectionContext shopSectionContext)
        {
            var hard = _resourcesService.Required.GetMainHardCurrency();
            var soft = Enumerable.Range(0, bundleData.RollCosts.Count).Select(index => GetResourceForCost(bundleData, index)).OfType<ResourceData>().Where(owned => owned.ID != hard?.ID).Distinct();
            shopSectionContext.ResourceList = new GenericHudResourcesData(new List<ResourceData>(soft), hard);
        }

        public static ResourceData? GetResourceForCost(Bundle bundleData, int costIdx) =>
            bundleData.TryGetCostAtIndex(costIdx, out var price) && _resourcesService.Required.TryGetResourceByID(price!.ID, out var owned) ? owned : null;
    }
}
