using System.Collections.Generic;

namespace Vantro.Orvex.ShipManagement;

/// <summary>A fleet in its dock: its ship, how good and how whole it is, and its repair. The player pages from dock to dock.</summary>
public class ShipManagementViewController : ViewController<ShipManagementViewContext>
{
    [Stored] AbstractStatWidget[] _statGroupWidgets = [];
    [Stored] HullInfoWidget[] _hullInfoWidgets = [];
    [Stored] FleetInfoWidget _fleetInfo;
    [Stored] ActiveAbilityEffectsWidget _abilityTimersWidget;

    /// <summary>What the ship has because of its kind. Gone while there is nothing.</summary>
    [Stored] BaseListContainer _autoBuffs;
    [Stored] ShipDetailWidget _shipDetail;
    [Stored] ShipAbilityIconsWidget _shipAbilityIconsWidget;
    [Stored] FleetStateWidget _fleetStateWidget;

    /// <summary>There only while the ship mines.</summary>
    [Stored] MiningProgressWidget _miningProgress;
    [Stored] Widget _jobWidget;
    [Stored] FleetActionHandlerWidget _fleetActionHandler;

    /// <summary>There only while the ship carries something.</summary>
    [Stored] TextLocalizer _cargo;

    /// <summary>There only while the ship needs it.</summary>
    [Stored] SceneObject _repair;

    /// <summary>There while the ship is on its way to the next tier.</summary>
    [Stored] SceneObject _refit;

    /// <summary>What nobody needs while the ship is worked on. It makes room for the work.</summary>
    [Stored] SceneObject _calm;
    [Stored] SceneObject[] _onlyWithShip = [];
    [Stored] SceneObject _noShip;

    /// <summary>Who did that to the ship.</summary>
    [Stored] TextLocalizer _destroyedBy;

    /// <summary>About a new crew.</summary>
    readonly AwaitedWords _words = new();
    FleetPlayerData? _followed;

    FleetPlayerData? Fleet => CanvasContext?.CurrentFleet;

    protected override void OnDidBindCanvasContext()
    {
        if (CanvasContext.FleetList == null || Fleet == null)
        {
            Debug.LogErrorFormat("{0}::CanvasContextWasBoundEvent – Failed to fetch fleet list!", nameof(ShipManagementViewController));
            return;
        }

        CanvasContext.ListCount = CanvasContext.FleetList.Count;
        CanvasContext.CurrentIndex = Fleet.UiOrderIndex;
        if (Fleet.HasShip)
            NewFlagType.PlayerShips.SetSeen(Fleet.Ship.ID);
    }

    protected override void OnUpdate()
    {
        if (_words.AreDue(SectionID.ShipManagement_Details) && _words.Wait(MissionManager.Instance.IsToSpeakAfter(ObjectiveType.AssignOfficerToDrydock)))
            MissionManager.Instance.GoWherePeopleTalk();
    }

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnFleetsChanged);
        Hear(ref BuffEvents.GlobalBuffsUpdatedEvent, UpdateAutoBuffs);
        CanvasContext.IndexChangedEvent += OnIndexChanged;
        Hear(ref CanvasContext.OnUpdatedEvent, OnContextChanged);
        CanvasContext.CurrentFleetChanged.Callback = OnSelectedFleetChanged;
        BindToCurrentDock();
        if (Sections.PreviousSection == SectionID.Officer_Assignment)
            _words.Expect();
    }

    protected override void AboutToHide()
    {
        Follow(null);
        foreach (var widget in (Widget[])[.. _statGroupWidgets, .. _hullInfoWidgets, _fleetInfo, _fleetStateWidget, _miningProgress, _jobWidget,
            _fleetActionHandler, _abilityTimersWidget, _shipDetail, _shipAbilityIconsWidget])
            widget.Drop();
        if (Fleet is { HasShip: true } shown)
            Glow(shown.Ship, false);
        if (CanvasContext == null)
            return;

        CanvasContext.IndexChangedEvent -= OnIndexChanged;
        CanvasContext.CurrentFleetChanged.RemoveCallback(OnSelectedFleetChanged);
    }

    void Follow(FleetPlayerData? fleet)
    {
        if (_followed != null)
            _followed.OnStateChangedEvent -= BindToCurrentDock;
        _followed = fleet;
        if (_followed != null)
            _followed.OnStateChangedEvent += BindToCurrentDock;
    }

    void BindToCurrentDock()
    {
        if (Fleet is not { } fleet)
            return;

        Follow(fleet);
        var ship = fleet.HasShip ? fleet.Ship : null;
        foreach (var widget in _statGroupWidgets)
        {
            widget.ReleaseComparedData();
            widget.Present(this, ship == null ? null : fleet);
        }

        foreach (var widget in _hullInfoWidgets)
            widget.Present(this, ship);
        System.Array.ForEach(_onlyWithShip, part => part.SetActive(ship != null));
        _noShip.SetActive(ship == null);
        _fleetInfo.Present(this, fleet);
        _abilityTimersWidget.Present(this, fleet);
        UpdateAutoBuffs();
        _shipDetail.Present(this, fleet);
        _shipAbilityIconsWidget.Present(this, ship == null ? null : fleet);
        _fleetStateWidget.Present(this, fleet);
        _miningProgress.SetShown(fleet.IsMining);
        _miningProgress.Present(this, fleet.IsMining ? fleet : null);
        _cargo.SetShown(fleet.CargoHoldData.CurrentCargo is { CurrentValue: > 0 });
        _cargo.SetTextParameters((long)fleet.CargoHoldData.CurrentCargo.CurrentValue, (long)fleet.CargoHoldData.CurrentCargo.MaxValue);

        var job = ship == null ? null : fleet.Job;
        _jobWidget.SetShown(job != null);
        _calm.SetActive(job == null);
        _jobWidget.Present(this, job);
        _repair.SetActive(ship != null && job is null or { Type: JobType.RepairFleet } && fleet.IsHome && (fleet.IsDamaged || fleet.IsDestroyed));
        _refit.SetActive(job is { Type: JobType.ShipTierUp });
        _fleetActionHandler.Present(this, fleet);
        ShowEnemy(fleet);
        if (ship != null)
            Glow(ship, FleetsManager.Instance.AreAllShipComponentsUpgraded(fleet));
    }

    /// <summary>A ship whose parts are all as good as they can be is ready for the next tier.</summary>
    static void Glow(Ship ship, bool isReady) => (isReady ? GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_READY_TO_TIER_UP_VFX : GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_CLEANUP_VFX).Post(ship.ID);

    void UpdateAutoBuffs()
    {
        var buffs = Fleet is { HasShip: true } fleet ? BuffsManager.Instance.GetActiveAutoBuffs(fleet.HullId) : [];
        _autoBuffs.SceneObject.SetActive(buffs.Count > 0);
        _autoBuffs.ClearAndGenerateContents(this, buffs);
    }

    void ShowEnemy(FleetPlayerData fleet)
    {
        CanvasContext.EnemyUserProfile = fleet.HasShip && fleet.IsDestroyed ? BattleResultsManager.Instance.FindLatestLossOf(fleet.Ship.ID)?.EnemyUserProfile : null;
        var cause = !fleet.HasShip || !fleet.IsDestroyed ? null
            : fleet.Ship.CauseOfDestruction == DamageSources.Hazard ? new LocaleTextContext("toast_lost_to_hazard", "toasts")
            : CanvasContext.EnemyUserProfile is { } winner ? new LocaleTextContext("ship_dock_destroyed_by", "ship_management", [ArmadaManager.NameOf(winner)])
            : null;
        _destroyedBy.SetShown(cause != null);
        if (cause != null)
            _destroyedBy.SetContext(cause);
    }

    void OnFleetsChanged(List<FleetPlayerData> changed)
    {
        if (changed.Exists(fleet => fleet.ID == Fleet?.ID))
            BindToCurrentDock();
    }

    void OnContextChanged(int dirty)
    {
        if ((dirty & (int)ShipManagementViewContext.Elements.EnemyUserProfileChanged) != 0 && Fleet != null)
            ShowEnemy(Fleet);
    }

    void OnIndexChanged(int index)
    {
        if (index >= 0 && index < CanvasContext.FleetList?.Count)
            CanvasContext.CurrentFleet = CanvasContext.FleetList[index];
        else
            Debug.LogErrorFormat("ShipmanagementViewController::IndexChangedEvent – Cannot cycle to index {0} as the list of ships is not valid or the index is not valid.", index);
    }

    void OnSelectedFleetChanged(FleetPlayerData? newFleet, FleetPlayerData? oldFleet)
    {
        CanvasContext.EnemyUserProfile = null;
        BindToCurrentDock();
        if (StarbaseShipController.Instance != null)
            StarbaseShipController.Instance.FocusOnShip(newFleet, CanvasContext.LastMovementWasToIncrement
                ? StarbaseShipController.CameraMovement.Left
                : StarbaseShipController.CameraMovement.Right);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection == SectionID.ShipManagement_Details)
            BindToCurrentDock();
        return CheckFeedback.Ok;
    }
}
