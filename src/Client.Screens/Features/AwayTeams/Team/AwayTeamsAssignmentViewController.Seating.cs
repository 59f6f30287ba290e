using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.AwayTeams;

/// <summary>Choosing somebody and a place for them. Officers who serve on a ship are asked for first, and those who are out stay there.</summary>
public partial class AwayTeamsAssignmentViewController
{
    /// <summary>Chosen in the list.</summary>
    Officer? _chosenOfficer;
    CrewTileHandler? _selectedSeat;

    int Seats => Math.Min(CanvasContext.AwayAssignment.MaxAssignableOfficersCount, _assignedOfficerSlots.Length);

    void SetupSlots()
    {
        for (var place = 0; place < _assignedOfficerSlots.Length; place++)
        {
            var tile = _assignedOfficerSlots[place];
            tile.Setup(place, this);
            tile.SetLockedState(LockState.Unlocked, 0);
            tile.CrewTileSelectedEvent += HandleCrewTileSelected;
        }

        ShowTeamOfAssignment();
    }

    void TakeDownSlots()
    {
        ForgetChoice();
        foreach (var tile in _assignedOfficerSlots)
        {
            tile.CrewTileSelectedEvent -= HandleCrewTileSelected;
            tile.ReleaseDataContext();
        }
    }

    /// <summary>Seats those who are away, or whom the player had chosen before.</summary>
    void ShowTeamOfAssignment()
    {
        if (!IsReady)
            CanvasContext.SetTeam([.. CanvasContext.AwayAssignment.AssignedOfficers.Values]);
        ForgetChoice();
        for (var place = 0; place < _assignedOfficerSlots.Length; place++)
        {
            var officer = CanvasContext.AssignedOfficers.ElementAtOrDefault(place);
            _assignedOfficerSlots[place].SetOfficer(officer);
            _assignedOfficerSlots[place].SceneObject.SetActive(IsReady ? place < Seats : officer != null);
        }

        _animator.SetIntegerSafe(SeatCount, Seats);
    }

    void OnSelectedElementChangedEvent(int index, object? item)
    {
        if (index < 0 || !OfficerManager.TryMulticastOfficer(item, out var officer) || officer == null)
            return;

        DeselectSeat();
        NewFlagType.InventoryItemOfficers.SetSeen(officer.Id);
        var isSecondTap = ReferenceEquals(officer, _chosenOfficer);
        _chosenOfficer = officer;
        var seats = _assignedOfficerSlots.Take(Seats).ToList();
        var free = seats.Find(static tile => tile.OfficerAssigned == null);
        if (!isSecondTap)
            CallTo(free == null ? seats : [free]);
        else if (free != null)
            SeatWithConsent(free, officer);
    }

    void HandleCrewTileSelected(CrewTileHandler tile)
    {
        if (!IsReady)
            return;
        if (_chosenOfficer is { } officer)
        {
            SeatWithConsent(tile, officer);
        }
        else if (_selectedSeat == null)
        {
            if (tile.OfficerAssigned == null)
            {
                Popups.ShowTransientBox("first_somebody", "crews");
                return;
            }

            _selectedSeat = tile;
            tile.ForceSelectedAnimationState(true);
        }
        else
        {
            // Choosing the same officer once more sends them back, another one changes places.
            var (selected, moved) = (_selectedSeat, _selectedSeat.OfficerAssigned);
            DeselectSeat();
            selected.SetOfficer(ReferenceEquals(tile, selected) ? null : tile.OfficerAssigned);
            if (!ReferenceEquals(tile, selected))
                tile.SetOfficer(moved);
            OnTeamChanged();
        }
    }

    void SeatWithConsent(CrewTileHandler tile, Officer officer)
    {
        var fleet = officer.AssignedFleet;
        if (officer.IsAssignedToAwayTeam)
            AwayTeams.OfferToCallBack(officer, _awayTeamsLocaleSettings.OfficerAssignedToAwayTeam, null);
        else if (fleet == null)
            Seat(tile, officer);
        else if (fleet.IsDeployed)
            Show(_awayTeamsLocaleSettings.AssignOfficerOnShipDeployed, officer, fleet, null);
        else if (fleet.IsDamaged || fleet.IsDestroyed)
            Show(_awayTeamsLocaleSettings.AssignOfficerOnShipDamaged, officer, fleet, null);
        else
            Show(fleet.Captain?.Id == officer.Id ? _awayTeamsLocaleSettings.AssignCaptainOnShipDocked : _awayTeamsLocaleSettings.AssignOfficerOnShipDocked, officer, fleet, () => Seat(tile, officer));
        ForgetChoice();
    }

    void Seat(CrewTileHandler tile, Officer officer)
    {
        // The question may have stood for long.
        if (CanvasContext == null || !IsReady)
            return;
        tile.SetOfficer(officer);
        OnTeamChanged();
    }

    void OnTeamChanged()
    {
        CanvasContext.SetTeam(_assignedOfficerSlots.Take(Seats).Select(static tile => tile.OfficerAssigned));
        SortAndGenerateList();
        RequestAssignmentParameters();
    }

    void Show(MessageBoxContext box, Officer officer, FleetPlayerData fleet, Action? onConsent)
    {
        box.DescriptionContext.ForceLocalizeParams = true;
        box.DescriptionContext.TextParameters = [_awayTeamsLocaleSettings.NameOf(officer), _awayTeamsLocaleSettings.NameOf(fleet)];
        box.Ask(onConsent);
    }

    /// <summary>Seats an officer; in a full team somebody makes room, whom the player names.</summary>
    void CallTo(List<CrewTileHandler> seats)
    {
        foreach (var tile in _assignedOfficerSlots)
            tile.SetCalledOut(seats.Contains(tile));
    }

    void DeselectSeat()
    {
        if (_selectedSeat != null)
            _selectedSeat.ForceSelectedAnimationState(false);
        _selectedSeat = null;
    }

    void ForgetChoice()
    {
        DeselectSeat();
        CallTo([]);
        if (_chosenOfficer == null)
            return;
        _chosenOfficer = null;
        _ownedOfficerList.ResetSelection();
    }
}
