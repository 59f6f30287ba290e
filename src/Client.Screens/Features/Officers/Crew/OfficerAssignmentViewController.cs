using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.OfficerAssignment;

/// <summary>
/// Who sits where in a ship. The player moves people about on a copy of the fleet, which shows at once what they are worth there; the whole crew is
/// sent after a confirmation.
/// </summary>
public partial class OfficerAssignmentViewController : ViewController<OfficerAssignmentViewContext>, ICrewTileOwner
{
    const int FirstOfficerIndex = BaseFleet.FIRST_OFFICER_INDEX;
    const int SecondOfficerIndex = BaseFleet.SECOND_OFFICER_INDEX;
    const int FirstBelowDeck = BaseFleet.FIRST_BELOW_DECK_OFFICER_INDEX;
    const int Lock = (int)SectionID.Officer_Assignment;
    const long ConfirmLock = (long)GameEvents.OFFICERMANAGEMENT_OFFICER_SELECTION_CONFIRM_CLICKED;

    /// <summary>The preference that holds the level at which the player last saw a ship's crew.</summary>
    const string SeenLevelKey = "*SL";

    [Stored] Animator _animator;
    [Stored] TextLocalizer _shipTitle;
    [Stored] SelectableList _officerScrollView;
    [Stored] SortWidgetReborn _sortingWidget;
    [Stored] StatGroupWidget[] _statGroupWidgets = [];

    /// <summary>One for each seat.</summary>
    [Stored] CrewTileHandler[] _crewTileHandlers = [];
    [Stored] TextLocalizer _synergyTextLeft;
    [Stored] TextLocalizer _synergyTextRight;
    [Stored] TextLocalizer _crewNameTextLocalizer;
    [Stored] OfficerAssignmentDetailsLocalViewController _detailsLocalViewController;
    [Stored] GenericButtonWidget _confirmButton;
    [Stored] Button _clearSelectionButton;
    [Stored] Button _recruitButton;
    [Stored] OfficerAssignmentLocaleSettings _localeSettings;

    /// <summary>Keeps the player from changing what is being sent.</summary>
    [Stored] SceneObject _inputBlocker;
    [Stored] HullInfoWidget _hullInfoWidget;
    [Stored] GenericButtonWidget _officerPresetsButton;

    readonly List<InventoryItem> _allOfficers = [];
    readonly OfficerPresetsViewContext _officerPresetsContext = new();

    /// <summary>Whether the player is on the way out, and nothing of what was staged is needed any more.</summary>
    bool _isDone;
    CachedService<FleetService> _fleetServiceCache;
    CachedService<InventoryService> _inventoryServiceCache;

    /// <summary>Somebody else, or nobody, sits in the captain's seat. Nothing is sent yet.</summary>
    public event Action<Officer?>? CaptainChangedEvent;

    /// <summary>The way back belongs to the popup while it is open.</summary>
    public static bool OfficerDetailPopupShowing { get; set; }

    public Officer? CurrentCaptain => _crewTileHandlers is [var first, ..] ? first.OfficerAssigned : null;

    public FleetPlayerData? CurrentFleet => CanvasContext?.CurrentFleet;

    FleetPlayerData Staged => CanvasContext.ModifiedFleet!;
    FleetPlayerData Baseline => CanvasContext.SyntheticOfficersFleet!;

    protected override void AboutToShow()
    {
        if (CanvasContext is not { } context)
            return;

        context.OnBackButtonClicked = OnBackButtonClicked;
        var fleet = context.CurrentFleet;
        if (!fleet.HasShip)
            return;

        _allOfficers.AddRange(_inventoryServiceCache.Required.GetUnlockedOfficerInventoryItems(OfficerType.RegularOfficer));
        StageCrew(context, fleet);

        _confirmButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(Lock, ConfirmLock);
        OnClick(_confirmButton, HandleConfirmOfficers);
        OnClick(_officerPresetsButton, OfficerPresetsButtonClicked);
        OnClick(_clearSelectionButton, UnselectAllButtonClicked);
        OnClick(_recruitButton, Recruit);
        _shipTitle.SetIdentifierParams(fleet.Index);
        _hullInfoWidget.Present(this, fleet.Ship);
        ShowSeats(fleet.Ship);

        context.InitSortComparer(SortByGroup);
        context.SortComparer!.OnUpdatedEvent += SortChanged;
        _sortingWidget.Present(this, context.SortComparer);
        SortAndRegenerateList();
        context.SortComparer.ClearDirtyFlag();
        Hear(ref _officerScrollView.SelectedElementChangedEvent, SelectedElementChangedEventHandler);

        _detailsLocalViewController.BindDataContext(this, context);
        foreach (var widget in _statGroupWidgets)
        {
            widget.Present(this, Baseline);
            widget.Compare(Staged);
        }

        CalculateSynergy(_crewTileHandlers[BaseFleet.CAPTAIN_INDEX]);
        CheckAndTriggerAnimationForADH();
        CheckAndSetScreenState();
        ClearTileHighlight();
        CheckAndAnimateNewCrewSlots(fleet.Ship);

        Hear(ref context.OnScreenDirtinessChanged, OnDirtinessChanged);
        context.ScreenDirty = IsChanged();
        if (Sections.PreviousSection == SectionID.OfficerShowcase)
            CheckAndFireOfficerWasUpgradedAnimations();
        context.DetailPopup = new OfficerDetailPoupContext { ModifiedFleet = Staged, OnUpgradeCallback = OnUpgradeButtonClickedCallbackEventHandler };
        CheckAndApplyOfficerPreset();
        _filters.Present(this, context);
        if (Sections.PreviousSection == SectionID.OfficerShowcase)
            Choose(OfficerManager.Instance.GetOfficerSectionContext(false).CurrentInventoryItem?.Officer);
        else if (Sections.Activation.isGoBackStep)
            Choose(_leftOfficer);
        _leftOfficer = null;
    }

    protected override void AboutToHide()
    {
        Unlock();
        foreach (var tile in _crewTileHandlers)
            tile.CrewTileSelectedEvent -= HandleCrewTileClicked;
        foreach (var widget in _statGroupWidgets)
            widget.Drop();
        _hullInfoWidget.Drop();
        _sortingWidget.Drop();
        _detailsLocalViewController.ReleaseDataContext();
        _filters.Drop();
        ForgetSelection();
        if (CanvasContext is { } context)
        {
            if (context.SortComparer != null)
                context.SortComparer.OnUpdatedEvent -= SortChanged;
            context.OnBackButtonClicked = null;
            if (_isDone)
                context.Discard();
        }

        _isDone = false;

        foreach (var item in _allOfficers)
            item.Officer.ClearModifiersOverride();
        _allOfficers.Clear();

        // Trying officers out has changed what they are worth; where they really sit, that has to be true again.
        _fleetServiceCache.Required.RateCrewsAnew();
    }

    /// <summary>Shows one of them from close by.</summary>
    public void ShowOfficerDetailPopup(Officer selectedOfficer)
    {
        if (CanvasContext?.DetailPopup is not { } popup)
            return;

        popup.Officer = selectedOfficer;
        Popups.ShowOfficerDetailPopup(popup);
        DeselectSeat();
    }

    /// <summary>What the player has staged outlives a look at another section.</summary>
    void StageCrew(OfficerAssignmentViewContext context, FleetPlayerData fleet)
    {
        if (fleet.Ship is not { } ship)
            return;
        var fleets = _fleetServiceCache.Required;
        // Meanwhile somebody may have been sent on a task, and the ship may be another one.
        context.ModifiedFleet = fleets.CreateSyntheticFleet(fleet, ship, context.ModifiedFleet?.FleetOfficersWithLockedCrew.ConvertAll(officer =>
            officer?.State == OfficerState.Unassigned || officer?.AssignedFleet?.ID == fleet.ID || officer != null && OfficerManager.CanChangeShips(officer) ? officer : null));
        context.SyntheticOfficersFleet = fleets.CreateSyntheticFleet(fleet, ship, OfficerManager.Instance.CreateSyntheticOfficers(fleet.FleetOfficersWithLockedCrew));
    }

    void ShowSeats(Ship ship)
    {
        var slots = ship.Hull?.CrewSlots ?? [];
        for (var seat = 0; seat < _crewTileHandlers.Length; seat++)
        {
            var (tile, slot) = (_crewTileHandlers[seat], slots.FirstOrDefault(slot => SeatOf(slot) == seat));
            if (seat < FirstBelowDeck || slot?.UnlockLevel <= ship.Level)
                tile.SetLockedState(LockState.Unlocked, 0);
            else
                tile.SetLockedState(slot == null ? LockState.LockedForever : LockState.LockedByLevel, slot?.UnlockLevel ?? 0);
            tile.Setup(seat, this);
            tile.SetOfficer(Staged.FleetOfficersWithLockedCrew[seat]);
            tile.CrewTileSelectedEvent += HandleCrewTileClicked;

            // Small hulls have few.
            tile.SceneObject.SetActive(seat < FirstBelowDeck || slot != null || tile.OfficerAssigned != null);
        }
    }

    static int SeatOf(HullSpec.Types.CrewSlot slot) => slot.Index + SecondOfficerIndex;

    /// <summary>Seats that have opened since the player was here last say so once.</summary>
    void CheckAndAnimateNewCrewSlots(Ship ship)
    {
        var (preferences, key) = (PersistentPrefsManager.Instance, SeenLevelKey + ship.ID);
        var seen = preferences.GetInt(key, -1, true);
        if (seen == ship.Level)
            return;

        if (seen != -1)
        {
            foreach (var slot in ship.Hull?.CrewSlots ?? [])
            {
                if (seen < slot.UnlockLevel && slot.UnlockLevel <= ship.Level && SeatOf(slot) < _crewTileHandlers.Length)
                    _crewTileHandlers[SeatOf(slot)].StartUnlockFX();
            }
        }

        preferences.SetInt(key, ship.Level, true);
    }

    void HandleConfirmOfficers()
    {
        var fleet = CanvasContext.CurrentFleet;
        if (!fleet.CanPerformFleetAction)
        {
            MessageUtility.ShowCannotPerformActionOnFleet(fleet.CurrentState);
            return;
        }

        // Whoever is chosen and only waits for a seat gets it first, as the button says. Then the player sees which seats are still free.
        if (_clickedOfficer is { } chosen && FirstFreeSeat() is { } seat && ReasonToStay(chosen, _localeSettings) == null)
        {
            DropChosenOfficer();
            SeatWithConsent(seat, chosen);
            _confirmButton.SemaphoreButtonListener.Button.ChangeMeaning();
            return;
        }

        var crew = _crewTileHandlers.Select(static tile => tile.OfficerAssigned?.Id ?? -1).ToList();
        if (CurrentCaptain != null)
            Send(fleet, crew);
        else
            _localeSettings.ConfirmEmptyCrew.Ask(() => Send(fleet, crew));
    }

    void Send(FleetPlayerData fleet, List<long> crew)
    {
        if (!SemaphoreManager.RaiseSemaphore(Lock, ConfirmLock))
            return;

        _inputBlocker.SetActive(true);
        var context = CanvasContext;
        OfficerManager.Instance.AssignFleetOfficers(fleet.ID, crew, new CallbackContainer<long>(_ =>
        {
            // Also for whoever has gone elsewhere meanwhile.
            context.ScreenDirty = false;
            if (IsOpen() && !Leave(() => SectionID.ShipManagement_Details.Enter(fleet)))
                Unlock();
        }, error =>
        {
            if (IsOpen())
                Unlock();
            error.Show();
            Debug.LogError($"Confirmation error {error}");
        }, CallbackErrorHandling.HandleError));

        // The player may have gone elsewhere before the answer came.
        bool IsOpen() => this != null && SectionID.Officer_Assignment.IsCurrent;
    }

    void Unlock()
    {
        SemaphoreManager.ClearSemaphore(Lock);
        _inputBlocker.SetActive(false);
    }

    void OnBackButtonClicked()
    {
        if (OfficerDetailPopupShowing)
            return;
        if (CanvasContext.ScreenDirty)
            _localeSettings.DiscardChangesContext.Ask(GoBack);
        else
            GoBack();
    }

    void GoBack() => Leave(static () => SectionManager.GoBack());

    /// <summary>The section manager may refuse; then everything stays as the player has staged it. Where it agrees, the screen may be hidden before it answers.</summary>
    bool Leave(Func<bool> go)
    {
        _isDone = true;
        var isLeaving = go();
        _isDone &= isLeaving;
        return isLeaving;
    }

    void OfficerPresetsButtonClicked()
    {
        _officerPresetsContext.Clear();
        (_officerPresetsContext.CurrentCrew, _officerPresetsContext.BaseFleetPlayerData) = ([.. Staged.FleetOfficersWithLockedCrew], CanvasContext.CurrentFleet);
        SectionID.Officer_Presets.Enter(_officerPresetsContext);
    }

    void OnUpgradeButtonClickedCallbackEventHandler() => CanvasContext?.DetailPopup?.SaveCurrentValuesForOfficerUpgrade();

    void OnDirtinessChanged(bool isDirty) => _confirmButton.OverrideInteractable(isDirty);

    bool IsChanged() => !HasSameOfficersOrdered(Staged.FleetOfficersWithLockedCrew, CanvasContext.CurrentFleet.FleetOfficersWithLockedCrew);

    static bool HasSameOfficersOrdered(List<Officer?> crew, List<Officer?> other) => crew.Select(static officer => officer?.Id).SequenceEqual(other.Select(static officer => officer?.Id));
}
