/*
 * Spreads one fleet over several child widgets and passes the player's wishes outward as events.
 * SetWidgetData gives each child its part of the fleet, and ClearWidgetData takes it back and
 * shows the empty state instead. Moving to another ship or opening the unlock popup is left to
 * whoever hears the events.
 */
namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>The ship that a tech may go into, with its place for one, and the way to the ships beside it.</summary>
public class ForbiddenTechShipSelectorWidget : Widget<FleetPlayerData>
{
    [Stored] FleetInfoWidget _fleetInfoWidget;
    [Stored] ShipTileWidget _shipTileWidget;
    [Stored] HullInfoWidget _hullInfoWidget;
    [Stored] IRewardableWidget _rarityWidget;
    [Stored] GenericButtonWidget _previousShipButton;
    [Stored] GenericButtonWidget _nextShipButton;
    [Stored] ForbiddenTechSlotWidget _slotWidget;

    /// <summary>Stands there when none of the player's ships has room for a tech.</summary>
    [Stored] SceneObject _noShip;
    [Stored] SceneObject _onlyWithShip;

    public HubEvent PreviousShipRequest;
    public HubEvent NextShipRequest;
    public HubEvent ShowUnlockPopupRequestedEvent;

    protected override void OnDidBindContext()
    {
        OnClick(_previousShipButton, OnPreviousShipRequested);
        OnClick(_nextShipButton, OnNextShipRequested);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        ShowAny(true);
        _fleetInfoWidget.Present(DataProvider, m_context);
        _hullInfoWidget.Present(DataProvider, m_context);
        _rarityWidget.Present(DataProvider, m_context.Ship);
        _shipTileWidget.Present(DataProvider, m_context);
        // The slot gets a snapshot made at this moment, so a later change to the ship shows once
        // this runs again.
        _slotWidget.Present(DataProvider, ForbiddenTechSlotContext.CreateContext(m_context.Ship, m_context.UiOrderIndex));
        // Paired with the -= in ClearWidgetData; without that, the handler would stay hooked after
        // the ship is gone.
        _slotWidget.ShowUnlockPopupRequestedEvent += ShowUnlockPopupRequestedHandler;
    }

    protected override void ClearWidgetData()
    {
        ShowAny(false);
        _fleetInfoWidget.Drop();
        _hullInfoWidget.Drop();
        _rarityWidget.Drop();
        _shipTileWidget.Drop();
        _slotWidget.Drop();
        _slotWidget.ShowUnlockPopupRequestedEvent -= ShowUnlockPopupRequestedHandler;
    }

    void ShowAny(bool hasShip)
    {
        _noShip.SetActive(!hasShip);
        _onlyWithShip.SetActive(hasShip);
        // The arrows follow the number of fleets with slots, not hasShip: one fleet hides both,
        // two show both.
        var isOneOfMany = ForbiddenTechManager.Instance.GetFleetsWithForbiddenTechSlots(force: false).Count > 1;
        _previousShipButton.SetShown(isOneOfMany);
        _nextShipButton.SetShown(isOneOfMany);
    }

    void OnPreviousShipRequested() => PreviousShipRequest.Raise();
    void OnNextShipRequested() => NextShipRequest.Raise();
    void ShowUnlockPopupRequestedHandler() => ShowUnlockPopupRequestedEvent.Raise();
}
