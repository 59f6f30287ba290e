/*
 * Shows the greeting that the manager reports for the bound fleet. It refreshes when the fleet's
 * ships change or the cosmetics of its own ship do, and drops the inner widget when the context
 * goes.
 */
namespace Vantro.Orvex.HailingFrequencies;

/// <summary>The greeting that a fleet's ship carries.</summary>
public class AutomatedFrequencyWidget : Widget<FleetPlayerData>
{
    static readonly int HasHailingFrequency = NameHash.Of("HasHailingFrequency");

    [Stored] HailingFrequencyItemWidget _itemWidget;
    [Stored] Animator _animator;

    protected override void OnDidBindContext()
    {
        Hear(ref Context.OnShipsChangedEvent, RefreshAppearance);
        Hear(ref FleetEvents.PlayerShipCosmeticsUpdatedEvent, OnShipChanged);
        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext() => _itemWidget.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var carried = HailingFrequenciesManager.Instance.GetHailingFrequencyOf(Context);
        _itemWidget.Present(DataProvider, carried == null ? null : new HailingFrequencyItemContext(carried));
        _animator.SetBoolSafe(HasHailingFrequency, carried != null);
    }

    void OnShipChanged(Ship ship)
    {
        // The event tells of any player ship. A fleet without a ship gives null here, which
        // matches no ID.
        if (ship.ID == Context.Ship?.ID)
            RefreshAppearance();
    }
}
