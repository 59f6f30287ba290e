namespace Vantro.Orvex.OfficerAssignment;

/// <summary>Leads from an officer to the crew in which they serve, or else to one that has room.</summary>
public class OfficerSeatViewController : ViewController<OfficerInventorySectionContext>
{
    static readonly LocaleTextContext Crew = new("crew_button", "crews");
    static readonly LocaleTextContext FindASeat = new("find_a_seat", "crews");
    static readonly LocaleTextContext NoShipAtHome = new("no_ship_at_home", "crews");

    [Stored] GenericButtonWidget _button;

    Officer? Shown => CanvasContext?.CurrentInventoryItem?.Officer;

    protected override void AboutToShow()
    {
        OnClick(_button, OnClick);
        Hear(CanvasContext?.DirtyFlagsObservable, OnOfficerChanged, InventorySectionContext.DirtyFlags.Selection);
        OnOfficerChanged(0);
    }

    void OnOfficerChanged(int flags)
    {
        _button.SetShown(Shown is { State: not OfficerState.Locked });
        _button.OverrideTextContext(Shown?.AssignedFleet is { HasShip: true } ? Crew : FindASeat);
    }

    void OnClick()
    {
        var officers = OfficerManager.Instance;
        if (!officers.RequestAction(Shown!, ActionType.Assign, 1, ActionBehaviour.Default, null) && !officers.RequestDefault(Domain.Officers, ActionType.Assign))
            Popups.ShowTransientBox(NoShipAtHome);
    }
}
