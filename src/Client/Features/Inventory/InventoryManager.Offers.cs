using System;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>
/// The same popup for chests and for gifts to the alliance; and the one that says that all workers are busy. What the player wanted to begin is
/// held here until a place is free.
/// </summary>
public partial class InventoryManager
{
    const int DefaultChestQuantity = 50;
    const int _donationItemLimit = 50;

    JobQueueFullPopupContext? _heldRequest;

    /// <param name="chestBundle">What is bought.</param>
    /// <param name="title">Of the offer.</param>
    public void ShowChestPopup(IActionData chestBundle, LocaleTextContext title, ResourceCostData? costData, IActionHandler actionHandler)
    {
        if (costData == null)
            return;

        ResetPopupCallbacks();
        _popupLoadAndShow = Popups.InventoryItemUsePopup;
        _popupContext = new InventoryUsePopupContext(ResourceSubtype.None, costData) { TitleTextContext = title, IsUseFromInventory = true };
        _popupContext.UsableItems.Add(new InventoryForPopup(costData.Cost, FindInventoryItemByRefId(InventoryId.Resources, costData.Spec.Id), false, chestBundle, actionHandler, null)
        {
            IsChestPurchase = true, MaxItemsToUse = _platformSettingsServiceCache.Service?.PlatformConfig?.FeaturesConfig?.ChestsMaxPurchaseCustomQuantity ?? DefaultChestQuantity
        });
        _popupContext.UpdateContext(actionHandler, chestBundle, null, null);
        ShowPopup();
    }

    /// <summary>Gives several times at once: as often as it takes to reach the next level.</summary>
    /// <param name="actionHandler">Sends what is given.</param>
    public void ShowResourceDonationPopup(AllianceProfile allianceProfile, IActionHandler actionHandler, LoadAndShowUI<object>.CanvasControllerEvent? onHidden)
    {
        ResetPopupCallbacks();
        _popupLoadAndShow = Popups.InventoryItemUsePopup;
        _popupContext = CreateDonationContext(allianceProfile, actionHandler);
        if (onHidden != null)
            _popupLoadAndShow.OnHidden += onHidden;

        ShowPopup();
    }

    /// <summary>The alliance has risen while the popup is open: other gifts count now.</summary>
    public void UpdateResourceDonationPopup(AllianceProfile allianceProfile, IActionHandler actionHandler, bool showInstantly)
    {
        if (_popupLoadAndShow == null)
            return;
        _popupContext = CreateDonationContext(allianceProfile, actionHandler);
        _popupLoadAndShow.SetContext(_popupContext);
        _popupLoadAndShow.Show(showInstantly);
    }

    static InventoryUsePopupContext CreateDonationContext(AllianceProfile alliance, IActionHandler actionHandler)
    {
        var context = new InventoryUsePopupContext(ResourceSubtype.Soft, null)
        {
            IsDonationUse = true, AllianceProfile = alliance,
            TitleTextContext = new LocaleTextContext("give_title", "alliances")
        };
        if (alliance.LevelSpec is { } level && AllianceSort.SortAllowedContribution(level, out var offers))
        {
            context.UsableItems.AddRange(offers.Where(static offer => offer.Value.PointsGained > 0).Select(offer => Row(offer.Key, offer.Value)).OfType<InventoryForPopup>());

            InventoryForPopup? Row(long resource, AllianceLevelSpec.Types.AllowedContribution offer) =>
                Hub.InventoryManager.FindInventoryItemByRefId(InventoryId.Resources, resource) is not { ResourceData.ResourceType: ResourceSubtype.Hard or ResourceSubtype.Soft } item ? null
                : new InventoryForPopup(new ResourceData(SpecManager.Instance.GetResourceSpec(resource), offer.Cost), item, false, item, actionHandler, null)
                {
                    IsDonationUse = true, AlliancePointsGained = offer.PointsGained, MaxItemsToUse = GetGiftsToNextLevel(alliance, offer.PointsGained)
                };
        }

        context.UpdateContext(actionHandler, null, null, null);
        return context;
    }

    /// <param name="points">Of one gift.</param>
    public static long GetGiftsToNextLevel(AllianceProfile alliance, int points) =>
        alliance.ContributionProgressData is { } progress ? Math.Min(((long)(progress.MaxValue - progress.CurrentValue) + points - 1) / points, _donationItemLimit) : 0;

    /// <summary>Nobody could start it, because all places for such jobs are taken. It is begun as soon as one of them is collected.</summary>
    public void ShowJobQueueFullPopup(JobType jobType, IActionHandler nextActionRequestHandler, ActionRequestParams? nextActionRequestParams, bool isAllianceJob,
        Action? callbackOnHidden)
    {
        _heldRequest = new JobQueueFullPopupContext
        {
            OnPopupHide = callbackOnHidden, JobType = jobType, NextActionRequestParams = nextActionRequestParams, NextActionHandler = nextActionRequestHandler, IsAllianceJob = isAllianceJob
        };
        JobEvents.JobDiscardedEvent += JobDiscardedEventHandler;
        var popup = Popups.JobQueueFullLoadAndShow;
        popup.OnHidden -= OnJobQueueFullLeft;
        popup.OnHidden += OnJobQueueFullLeft;
        popup.LoadAndShowWithContext(_heldRequest);
    }

    /// <summary>What waits for a free place still does.</summary>
    public void HideJobQueueFullPopup()
    {
        var popup = Popups.JobQueueFullLoadAndShow;
        popup.OnHidden -= OnJobQueueFullLeft;
        if (popup.IsShownOrShowing)
            popup.Hide();
    }

    /// <summary>Whoever has closed the list or gone elsewhere no longer thinks of what they wanted to begin, so it doesn't start later.</summary>
    void OnJobQueueFullLeft(CanvasController popup) => ForgetHeldRequest();

    void ForgetHeldRequest()
    {
        _heldRequest = null;
        JobEvents.JobDiscardedEvent -= JobDiscardedEventHandler;
    }

    void JobDiscardedEventHandler(IJob job)
    {
        if (_heldRequest is not { } held || job.Type != held.JobType || job.IsAllianceJob != held.IsAllianceJob || job.State != JobState.Collected)
            return;

        // Forgotten before it is sent, since the queue may be full again.
        ForgetHeldRequest();
        HideJobQueueFullPopup();
        if (held is { NextActionRequestParams: { ActionData: { } target } next, NextActionHandler: { } handler })
            handler.RequestAction(target, next.ActionType, next.Index, next.ActionBehaviour, null);
    }
}
