using System.Collections.Generic;

namespace Vantro.Orvex.ShipManagement;

/// <summary>Which ship a fleet flies: every one that is free, its own, and a place for a new one. The chosen one stands in the dock.</summary>
public class ShipSelectionViewController : ViewController<ShipManagementViewContext>
{
    const int Lock = (int)SectionID.ShipManagement_Details;

    [Stored] AssignShipsWidget _assignShipsWidget;
    [Stored] AbstractStatWidget[] _statGroupWidgets = [];
    [Stored] HullInfoWidget[] _hullInfoWidgets = [];
    [Stored] ShipBonusWidget _shipBonusWidget;
    [Stored] ShipAbilityIconsWidget _shipAbilityIconsWidget;

    /// <summary>Says beside the button why a miner is chosen.</summary>
    [Stored] SceneObject _minerWanted;

    CachedService<FleetService> _fleetServiceCache;

    static StarbaseShipController? StationShip => StarbaseShipController.Instance;

    protected override void AboutToShow()
    {
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref Sections.OnLeaveSection, OnLeaveSection);
        if (SectionID.ShipManagement_Selection.IsCurrent)
            Refresh();
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection == SectionID.ShipManagement_Selection)
            Refresh();
        return CheckFeedback.Ok;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase != SectionLeavePhases._02_Deactivate || status.CurrentSection != SectionID.ShipManagement_Selection || CanvasContext == null)
            return CheckFeedback.Ok;

        _assignShipsWidget.Drop();
        _assignShipsWidget.ShipSelectedEvent -= HandleShipSelectedEvent;
        _assignShipsWidget.ButtonAssignEvent -= HandleShipAssignmentEvent;
        CanvasContext.ClearSyntheticFleet();
        return CheckFeedback.Ok;
    }

    void Refresh()
    {
        if (CanvasContext?.CurrentFleet is not { } fleet)
            return;

        var (context, fleets) = (CanvasContext, _fleetServiceCache.Required);
        context.ClearSyntheticFleet();
        context.FleetList = fleets.GetAllPlayerFleets();
        var idle = fleets.GetIdleShips();
        idle.ForEach(static ship => ship.ShipState = Ship.State.NotAssigned);
        context.IdleShips = idle.ConvertAll(ship => fleets.CreateSyntheticFleet(fleet, ship));
        if (fleet.HasShip && !context.IdleShips.Exists(entry => entry.Ship?.ID == fleet.Ship.ID))
        {
            context.IdleShips.Add(fleet);
            fleet.Ship.ShipState = Ship.State.IsAssigned;
        }

        // The way to a new ship, where there is one.
        Ship.EmptyShipObject.ListCount = context.IdleShips.Count;
        if (SectionSceneChangeController.IsOpen(SectionID.ShipConstruction_HullSelection))
            context.IdleShips.Add(fleets.CreateSyntheticFleet(fleet, Ship.EmptyShipObject));
        context.Sort();
        _assignShipsWidget.ShipSelectedEvent += HandleShipSelectedEvent;
        _assignShipsWidget.ButtonAssignEvent += HandleShipAssignmentEvent;
        ShowShip(fleet, null);
        _assignShipsWidget.Chosen = context.IsMinerWanted ? context.SortedFleets!.Find(static ship => ship is { HasShip: true, HullType: HullType.Survey }) : null;
        _minerWanted.SetActive(_assignShipsWidget.Chosen != null);
        _assignShipsWidget.Present(this, context);
    }

    void HandleShipSelectedEvent(Ship? ship)
    {
        if (ship == null || ship.ShipState == Ship.State.Invalid)
        {
            SectionID.ShipConstruction_HullSelection.Enter();
            return;
        }

        var fleet = CanvasContext.CurrentFleet!;
        NewFlagType.PlayerShips.SetSeen(ship.ID);
        ship.IsNew = false;
        if (CanvasContext.PretendOtherFleet is { HasShip: true } shown && shown.Ship.ID == ship.ID)
            return;

        CanvasContext.SetSyntheticFleet(_fleetServiceCache.Required.CreateSyntheticFleet(fleet, ship));
        ShowShip(fleet, CanvasContext.PretendOtherFleet);
        if (StationShip != null)
            StationShip.PreviewShip(fleet, ship);
    }

    void HandleShipAssignmentEvent()
    {
        var fleet = CanvasContext.CurrentFleet!;
        if (!fleet.CanPerformFleetAction && fleet.HasShip)
        {
            MessageUtility.ShowCannotPerformActionOnFleet(fleet.CurrentState);
            return;
        }

        if (CanvasContext.PretendOtherFleet is not { HasShip: true } chosen)
            return;
        if (fleet.HasShip && fleet.Ship.ID == chosen.Ship.ID)
        {
            SectionManager.GoBack();
            return;
        }

        if (!SemaphoreManager.RaiseSemaphore(Lock))
            return;

        var before = fleet.HasShip ? fleet.Ship : null;
        _fleetServiceCache.Required.ModifyFleet(fleet.ID, new List<long> { chosen.Ship.ID }, new CallbackContainer<int>(_ =>
        {
            SemaphoreManager.ClearSemaphore(Lock);
            if (before != null)
                before.ShipState = Ship.State.NotAssigned;
            if (fleet.HasShip)
                FleetsManager.Instance.RefreshShipUpgradeCount(fleet);
            if (StationShip != null)
                StationShip.LeavePreview(true);
            // The player may have gone elsewhere before the answer came.
            if (SectionID.ShipManagement_Selection.IsCurrent)
                SectionManager.GoBack();
        }, static _ => SemaphoreManager.ClearSemaphore(Lock), CallbackErrorHandling.HandleError));
    }

    /// <param name="change">The fleet with another ship; null for none.</param>
    void ShowShip(FleetPlayerData fleet, FleetPlayerData? change)
    {
        foreach (var widget in _statGroupWidgets)
        {
            if (change == null || !fleet.HasShip)
                widget.ReleaseComparedData();
            else
                widget.Compare(change);
            widget.Present(this, fleet.HasShip ? fleet : change);
        }

        var shown = change ?? (fleet.HasShip ? fleet : null);
        foreach (var widget in _hullInfoWidgets)
            widget.Present(this, shown?.Ship);
        _shipBonusWidget.Present(this, shown?.Ship?.ShipBonus);
        _shipAbilityIconsWidget.Present(this, shown);
    }
}
