/*
 * Wires the card's buttons and carries a purchase from the press to its end. A press on the main
 * button subscribes to the shop's events and then asks the list in m_provider to select the offer.
 * A failure ends the following; a completion locks the button. When the rewards are to fly out, a
 * third event starts the flight, and its callback clears the purchase semaphore and unlocks the
 * button.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Shop;

/// <summary>What its buttons do. The list that it stands in knows how to buy; the card follows what becomes of it.</summary>
public partial class BundleDataWidget
{
    void SubscribeToButtons()
    {
        Subscribe(_button, OnActionButtonPressedCallback);
        Subscribe(_auxiliaryViewButton, AuxViewButtonPressedHandler);
        if (_button != null && TutorialManager.Initialized && _button.GetComponent<TutorialComponentBase>() is { } target)
            target.TutorialId = TutorialManager.Instance.GetOfferUIID(m_context.BundleId);

        void Subscribe(GenericButtonWidget? button, System.Action action)
        {
            if (button == null)
                return;
            OnClick(button, action);
            // Binding unlocks the button again, which a completed purchase may have left locked.
            button.SemaphoreButtonListener.Interactable = true;
        }
    }

    void OnActionButtonPressedCallback()
    {
        // Comes before the request, so that an answer raised during it already finds its handlers.
        FollowPurchase();
        if (m_provider is BundleWidget cell && cell.ScrollerController != null)
            cell.ScrollerController.RequestSelect(cell, false);
        if (m_provider is SelectableListBase selectable)
            selectable.SelectElement((object)m_context);
    }

    void AuxViewButtonPressedHandler()
    {
        if (m_provider is BundleWidget cell && cell.ScrollerController != null)
            cell.ScrollerController.RequestView(m_context, cell);
    }

    void FollowPurchase()
    {
        // A second press would otherwise subscribe the handlers twice.
        StopFollowingPurchase();
        ShopEvents.PurchaseFailedEvent += OnPurchaseFailedEventHandler;
        ShopEvents.PurchaseCompletedEvent += OnPurchaseCompletedEventHandler;
        if (FliesOut)
            ShopSceneManager.Instance.OnItemsRewardedEvent += OnItemsRewardedEventHandler;
    }

    void StopFollowingPurchase()
    {
        ShopEvents.PurchaseFailedEvent -= OnPurchaseFailedEventHandler;
        ShopEvents.PurchaseCompletedEvent -= OnPurchaseCompletedEventHandler;
        // FliesOut isn't asked here, as it may have changed since the press; removing a handler
        // that was never added does nothing.
        if (ShopSceneManager.Initialized)
            ShopSceneManager.Instance.OnItemsRewardedEvent -= OnItemsRewardedEventHandler;
    }

    void OnPurchaseCompletedEventHandler(Bundle item)
    {
        // The event tells of purchases of other offers too.
        if (item.BundleId != m_context.BundleId)
            return;

        // The rewards handler stays subscribed, since the flight starts from it.
        ShopEvents.PurchaseFailedEvent -= OnPurchaseFailedEventHandler;
        ShopEvents.PurchaseCompletedEvent -= OnPurchaseCompletedEventHandler;
        if (!FliesOut)
            SemaphoreManager.ClearSemaphore(PurchaseCategory);
        if (_button != null)
            _button.SemaphoreButtonListener.Interactable = false;
    }

    void OnPurchaseFailedEventHandler(Bundle bundle, PurchaseFailureReason reason, GSError? error)
    {
        if (bundle.BundleId == m_context.BundleId)
            StopFollowingPurchase();
    }

    void OnItemsRewardedEventHandler(List<InventoryItem> rewards)
    {
        StopFollowingPurchase();
        // No counter shows that these have come.
        if (rewards.Exists(static item => item.ResourceData?.ResourceType is not (ResourceSubtype.Hard or ResourceSubtype.Soft)))
            UIManager.Instance.ShowTransientBox("gift_stowed", "inventory");
        if (Flights is not { } flights)
            return;
        flights.OriginPosition = CachedRect;
        flights.SpawnRewards(rewards, () =>
        {
            // Comes before the check below, so that the semaphore is cleared even if the card was
            // destroyed or released during the flight.
            SemaphoreManager.ClearSemaphore(PurchaseCategory);
            if (this == null || m_context == null)
                return;

            // -1 stands for as many as one likes.
            if (_button != null)
                _button.SemaphoreButtonListener.Interactable = m_context.CanBePurchased() && m_context.Amount != 0 && m_context.PurchasesRemaining != 0;
            RefreshAppearance();
        });
    }
}
