using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.AwayTeams;

namespace Vantro.Orvex.OfficerAssignment;

/// <summary>Choosing somebody and a seat for them. Officers who serve elsewhere are asked for first, and those who are out with their ship stay there.</summary>
public partial class OfficerAssignmentViewController
{
    const int NoCallout = 0;
    const int EmptyShipCallout = 1;
    const int NextSeatCallout = 2;

    static readonly int Callout = NameHash.Of("Callout");

    /// <summary>Chosen in the list.</summary>
    Officer? _clickedOfficer;
    CrewTileHandler? _clickedCrewTile;

    /// <summary>Why the officer can't leave the ship: it is out, or needs repair. The next tap says so.</summary>
    static MessageBoxContext? ReasonToStay(Officer officer, OfficerAssignmentLocaleSettings words) => officer.AssignedFleet switch
    {
        { IsDeployed: true } => words.AssignOfficerInSpace,
        { IsDamaged: true } or { IsDestroyed: true } => words.AssignOfficerOnDamagedShip,
        _ => null
    };

    void SelectedElementChangedEventHandler(int index, object? item)
    {
        if (index < 0 || !OfficerManager.TryMulticastOfficer(item, out var officer) || officer == null)
            return;

        DeselectSeat();
        NewFlagType.InventoryItemOfficers.SetSeen(officer.Id);
        var isSecondTap = ReferenceEquals(officer, _clickedOfficer);
        _clickedOfficer = officer;
        if (ReasonToStay(officer, _localeSettings) is { } reason)
        {
            ClearTileHighlight();
            if (isSecondTap)
                Refuse(officer, reason);
        }
        else if (!isSecondTap)
        {
            SetTileHighlight();
        }
        else if (FirstFreeSeat() is { } seat)
        {
            SeatWithConsent(seat, officer);
        }
    }

    void HandleCrewTileClicked(CrewTileHandler tile)
    {
        if (_clickedOfficer is { } officer)
        {
            if (ReasonToStay(officer, _localeSettings) is { } reason)
                Refuse(officer, reason);
            else if (!tile.IsLocked)
                SeatWithConsent(tile, officer);
            else
                TellLocked(tile);
        }
        else if (_clickedCrewTile == null)
        {
            if (tile.OfficerAssigned != null)
                SelectSeat(tile);
            else if (tile.IsLocked)
                TellLocked(tile);
            else
                Popups.ShowTransientBox("first_somebody", "crews");
        }
        else if (ReferenceEquals(tile, _clickedCrewTile))
        {
            DeselectSeat();
            AssignOfficerToCrewTile(tile, null);
        }
        else if (!tile.IsLocked && !(_clickedCrewTile.IsLocked && tile.OfficerAssigned != null))
        {
            Swap(tile, _clickedCrewTile);
        }
        else
        {
            TellLocked(tile.IsLocked ? tile : _clickedCrewTile);
        }
    }

    void UnselectAllButtonClicked()
    {
        DeselectSeat();
        DropChosenOfficer();
    }

    void SeatWithConsent(CrewTileHandler tile, Officer officer) => CheckForOtherShipOfficerWarnings(officer, () =>
    {
        // Much may have happened while the question was open.
        if (CanvasContext?.ModifiedFleet == null || tile.IsLocked)
            return;
        _clickedOfficer = null;
        AssignOfficerToCrewTile(tile, officer);
    });

    /// <param name="officer">Null empties the seat.</param>
    void AssignOfficerToCrewTile(CrewTileHandler tile, Officer? officer)
    {
        var captain = CurrentCaptain;
        (officer != null ? GameEvents.OFFICERMANAGEMENT_ADD_OFFICER : GameEvents.OFFICERMANAGEMENT_REMOVE_OFFICER).Post();
        tile.SetOfficer(officer);
        UpdateModifiedFleet();
        EvaluateVFXOnCrewAssigned(tile, officer, captain);
        CalculateSynergy(tile);
        CheckAndSetScreenState();
        ClearTileHighlight();
    }

    void Swap(CrewTileHandler tapped, CrewTileHandler selected)
    {
        var former = tapped.OfficerAssigned;
        tapped.SetOfficer(selected.OfficerAssigned);
        selected.SetOfficer(former);
        UpdateModifiedFleet();
        var (first, second) = tapped.Index == BaseFleet.CAPTAIN_INDEX ? (selected, tapped) : (tapped, selected);
        EvaluateVFXOnCrewAssigned(first, first.OfficerAssigned, CurrentCaptain);
        EvaluateVFXOnCrewAssigned(second, second.OfficerAssigned, CurrentCaptain);
        if (second.Index == BaseFleet.CAPTAIN_INDEX || first.Index == BaseFleet.CAPTAIN_INDEX)
        {
            CalculateSynergy(_crewTileHandlers[BaseFleet.CAPTAIN_INDEX]);
        }
        else
        {
            CalculateSynergy(tapped);
            CalculateSynergy(selected);
        }

        CheckAndSetScreenState();
        DeselectSeat();
        GameEvents.OFFICERMANAGEMENT_SWAP_OFFICERS.Post();
    }

    /// <summary>Works out what the ship would be worth with those who sit in it now.</summary>
    void UpdateModifiedFleet()
    {
        var captain = Staged.Captain;
        Staged.UpdateOfficers([.. _crewTileHandlers.Select(static tile => tile.OfficerAssigned)]);
        _fleetServiceCache.Required.UpdateFleetRatings(Staged, calcNextTier: false);
        SortAndRegenerateList();
        foreach (var widget in _statGroupWidgets)
            widget.RefreshAppearance();
        if (!ReferenceEquals(captain, Staged.Captain))
            CaptainChangedEvent?.Raise(Staged.Captain);
        CanvasContext.OnModifiedFleetModifiedEvent.Raise();
        CanvasContext.ScreenDirty = IsChanged();
    }

    /// <summary>A saved crew takes its seats. Where it has nobody, everybody stays.</summary>
    void CheckAndApplyOfficerPreset()
    {
        if (CanvasContext.OfficerPresetApplied is not { } crew)
            return;

        CanvasContext.OfficerPresetApplied = null;
        for (var seat = 0; seat < Math.Min(crew.Length, _crewTileHandlers.Length); seat++)
        {
            // The crew may have been saved on a ship with more seats.
            if (crew[seat] is not { } officer || _crewTileHandlers[seat].IsLocked)
                continue;
            foreach (var tile in _crewTileHandlers.Where(tile => tile.OfficerAssigned?.Id == officer.Id))
                AssignOfficerToCrewTile(tile, null);
            AssignOfficerToCrewTile(_crewTileHandlers[seat], officer);
        }
    }

    /// <summary>Asks about an officer of another ship, who stays there until the crew is confirmed.</summary>
    void CheckForOtherShipOfficerWarnings(Officer officer, Action then)
    {
        if (officer.IsAssignedToAwayTeam)
        {
            ShowAssignedToAwayTeamPopup(officer, then);
            return;
        }

        if (officer.AssignedFleet is not { } fleet || fleet.ID == CanvasContext.CurrentFleet.ID)
        {
            then();
            return;
        }

        var question = fleet.Captain?.Id == officer.Id ? _localeSettings.AssignedAsCaptainWarning
            : fleet.FirstOfficer?.Id == officer.Id || fleet.SecondOfficer?.Id == officer.Id ? _localeSettings.AssignedAsBridgeCrewWarning
            : _localeSettings.AssignedAsCrewWarning;
        WithNames(question, officer, fleet).Ask(then);
    }

    void ShowAssignedToAwayTeamPopup(Officer officer, Action then) => AwayTeamsManager.Instance.OfferToCallBack(officer, _localeSettings.OfficerAssignedToAwayTeam, (isDone, behaviour) =>
    {
        if (!isDone)
            UnselectAllButtonClicked();
        else if (behaviour == ActionBehaviour.Default)
            then();
    }, UnselectAllButtonClicked);

    void Refuse(Officer officer, MessageBoxContext reason)
    {
        MessageBox.Show(WithNames(reason, officer, officer.AssignedFleet!));
        DropChosenOfficer();
    }

    void TellLocked(CrewTileHandler tile)
    {
        _localeSettings.AssignToLockedTile.DescriptionContext.TextParameters = [tile.LockLevel];
        MessageBox.Show(_localeSettings.AssignToLockedTile);
    }

    MessageBoxContext WithNames(MessageBoxContext box, Officer officer, FleetPlayerData fleet)
    {
        box.DescriptionContext.ForceLocalizeParams = true;
        box.DescriptionContext.TextParameters = [_localeSettings.NameOf(officer), _localeSettings.NameOf(fleet)];
        return box;
    }

    IEnumerable<CrewTileHandler> OpenSeats => _crewTileHandlers.TakeWhile(static tile => !tile.IsLocked);

    CrewTileHandler? FirstFreeSeat() => OpenSeats.FirstOrDefault(static tile => tile.OfficerAssigned == null);

    /// <summary>Marks where the chosen officer would go. In a full ship somebody makes room, whom the player names.</summary>
    void SetTileHighlight()
    {
        ClearTileHighlight();
        _animator.SetIntegerSafe(Callout, OpenSeats.Any(static tile => tile.OfficerAssigned != null) ? NextSeatCallout : EmptyShipCallout);
        foreach (var seat in FirstFreeSeat() is { } free ? [free] : OpenSeats)
            seat.SetCalledOut(true);
        // The button seats them, too.
        if (FirstFreeSeat() == null)
            return;
        _confirmButton.OverrideTextContext(_localeSettings.GiveSeatContext);
        _confirmButton.OverrideInteractable(true);
    }

    void ClearTileHighlight()
    {
        _animator.SetIntegerSafe(Callout, NoCallout);
        foreach (var tile in _crewTileHandlers)
            tile.SetCalledOut(false);
        _confirmButton.OverrideTextContext(null);
        _confirmButton.OverrideInteractable(CanvasContext is { ScreenDirty: true });
    }

    void SelectSeat(CrewTileHandler tile)
    {
        _clickedCrewTile = tile;
        tile.ForceSelectedAnimationState(true);
    }

    void DeselectSeat()
    {
        if (_clickedCrewTile != null)
            _clickedCrewTile.ForceSelectedAnimationState(false);
        _clickedCrewTile = null;
    }

    void DropChosenOfficer()
    {
        ClearTileHighlight();
        _clickedOfficer = null;
        _officerScrollView.ResetSelection();
    }

    void ForgetSelection() => (_clickedOfficer, _clickedCrewTile) = (null, null);

    /// <summary>New people come from the shop, and as long as that is closed from crates.</summary>
    void Recruit()
    {
        _leftOfficer = _clickedOfficer;
        if (SectionSceneChangeController.IsOpen(SectionID.Shop_List))
            SectionID.Shop_List.Enter(new BundleGroupConfig(ShopCategory.Gacha, CurrencyType.Virtual, false));
        else
            SectionID.InventoryList.Enter();
    }
}
