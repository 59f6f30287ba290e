namespace Vantro.Orvex.ShipManagement;

/// <summary>Leads to a fleet in its drydock. The way back leads to the same fleet.</summary>
public class ShipManagementDetailsSectionDirector : SectionDirectorLoadAndShow
{
    ShipManagementViewContext? _shipDetailContext;

    static StarbaseShipController? StationShip => StarbaseShipController.Instance;

    protected override void OnUpdate() => _shipDetailContext?.TriggerUpdatedStateEvent();

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        _shipDetailContext = storage.LastTriggerArgs switch
        {
            ShipManagementViewContext context => context,
            FleetPlayerData fleet => new ShipManagementViewContext { CurrentFleet = fleet },
            _ => null
        };
        if (_shipDetailContext != null)
        {
            _shipDetailContext.FleetList = OrvexApp.Service<FleetService>().GetAllPlayerFleets();
            storage.SetState(MySectionId, _shipDetailContext);
            return _shipDetailContext;
        }

        _shipDetailContext = storage.GetState(MySectionId) as ShipManagementViewContext;
        if (_shipDetailContext == null)
            Debug.LogErrorFormat("ShipManagementDetailsSectionDirector – Cannot change over to {0} as the data passed is null or not of type {1}! Returning null.",
                MySectionId, nameof(FleetPlayerData));
        return _shipDetailContext;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        if (StationShip != null && _shipDetailContext != null)
            StationShip.FocusOnShip(_shipDetailContext.CurrentFleet, IsSlide(status.PreviousSection)
                ? StarbaseShipController.CameraMovement.UseTransition
                : StarbaseShipController.CameraMovement.None);
        return true;
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var wasActive = MyState == State.Active;
        base.OnSectionExitSleep(status, storage, ref answer);
        LeaveShip(wasActive, status);
        return true;
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var wasActive = MyState == State.Active;
        base.OnSectionExitDrop(status, storage, ref answer);
        LeaveShip(wasActive, status);
        return true;
    }

    /// <summary>The camera is at the ship already, and glides.</summary>
    static bool IsSlide(SectionID previous) => previous is SectionID.ShipManagement_Selection or SectionID.ShipManagement_Upgrade or SectionID.Officer_Assignment;

    /// <summary>The choice of a ship shows the same one.</summary>
    static void LeaveShip(bool wasActive, SectionStatus status)
    {
        if (wasActive && status.NextSection != SectionID.ShipManagement_Selection && StationShip != null)
            StationShip.LeaveShipFocus();
    }
}
