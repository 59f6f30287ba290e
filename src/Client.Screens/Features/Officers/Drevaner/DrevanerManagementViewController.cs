using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Drevaner;

/// <summary>Who stays at the station, and who else could. One tap on somebody picks them, another one, or one on a seat, places them there; only a button asks the server.</summary>
public class DrevanerManagementViewController : ViewController<DrevanerManagementContext>, IOfficerTileOwner
{
    [Stored] GenericButtonWidget _infoButton;
    [Stored] MessageBoxContext _drevanerInfoMessageContext;
    [Stored] SelectableList _commandersList;

    /// <summary>The places stand in the order of the seats.</summary>
    [Stored] DrevanerCrewTileHandler[] _onDutyCommanderSlots = [];
    [Stored] GenericButtonWidget _helpButton;
    [Stored] SlideShowDialogContext _drevanerHelpDialogContext;

    readonly List<InventoryItem> filteredCommanders = [];

    static DrevanerManager Drevaners => DrevanerManager.Instance;

    void IOfficerTileOwner.ShowOfficerDetailPopup(Officer officer) => ShowCommanderDetailPopup(officer);

    public void ShowCommanderDetailPopup(Officer? selectedOfficer)
    {
        if (selectedOfficer == null)
            return;

        var all = CanvasContext.InventoryItemList;
        SectionID.Drevaner_Showcase.Enter(Drevaners.GetShowcaseSectionContext(all, all.FindIndex(item => item.Officer?.Id == selectedOfficer.Id)));
    }

    protected override void OnDidBindCanvasContext()
    {
        OnClick(_infoButton, OnInfoActivatedEventHandler);
        OnClick(_helpButton, OnHelpActivatedEventHandler);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _commandersList.SelectedElementChangedEvent -= OnSelectedElementChangedEvent;
        _commandersList.ClearContents();
    }

    protected override void AboutToShow()
    {
        foreach (var tile in _onDutyCommanderSlots)
        {
            tile.CrewTileEmptied += HandleCrewTileEmptied;
            tile.CrewTileAssignedOfficerDetailsRequested += ShowCommanderDetailPopup;
            tile.CrewTileAssignedOfficerSkillTreeRequested += HandleCrewTileSkillTreeRequested;
            tile.CrewTileOfficerSlotted += HandleCrewTileSlotted;
            tile.CrewTileSelectedEvent += HandleCrewTileSelected;
        }

        SetupCommanderSlots();
        SortAndGenerateList();
        _commandersList.SelectedElementChangedEvent += OnSelectedElementChangedEvent;
    }

    protected override void AboutToHide()
    {
        foreach (var tile in _onDutyCommanderSlots)
        {
            tile.CrewTileEmptied -= HandleCrewTileEmptied;
            tile.CrewTileAssignedOfficerDetailsRequested -= ShowCommanderDetailPopup;
            tile.CrewTileAssignedOfficerSkillTreeRequested -= HandleCrewTileSkillTreeRequested;
            tile.CrewTileOfficerSlotted -= HandleCrewTileSlotted;
            tile.CrewTileSelectedEvent -= HandleCrewTileSelected;
        }

        ClearTileHighlight();
        if (CanvasContext != null)
            CanvasContext.CurrentSelectedInventoryCommander = null;
    }

    /// <summary>Tiles without a seat stay locked.</summary>
    void SetupCommanderSlots()
    {
        var slots = Drevaners.GetCommanderSlots();
        for (var i = 0; i < _onDutyCommanderSlots.Length; i++)
        {
            var slot = slots.ElementAtOrDefault(i);
            Bind(_onDutyCommanderSlots[i], slot, PlacedIn(slot) ?? OfficerIn(slot));
        }
    }

    Officer? OfficerIn(EntitySlot? slot) => slot?.SlotItemId is { } id ? CanvasContext.InventoryItemList.Find(item => item.ID == id)?.Officer : null;

    /// <summary>Nobody who has found another seat since.</summary>
    Officer? PlacedIn(EntitySlot? slot) =>
        slot != null && CanvasContext.Placed.TryGetValue(slot.Id, out var id) && !Drevaners.GetCommanderSlots().Exists(other => other.SlotItemId == id)
            ? CanvasContext.InventoryItemList.Find(item => item.ID == id)?.Officer
            : null;

    void Bind(DrevanerCrewTileHandler tile, EntitySlot? slot, Officer? officer)
    {
        tile.BindDataContext(this, new CommanderTileContext { EntitySlot = slot, Officer = officer });
        tile.RefreshAppearance();
    }

    /// <summary>Everybody who is in no tile.</summary>
    void SortAndGenerateList()
    {
        if (CanvasContext?.InventoryItemList is not { } all)
            return;

        filteredCommanders.Clear();
        filteredCommanders.AddRange(all.Where(item => !_onDutyCommanderSlots.Any(tile => ReferenceEquals(tile.Context?.Officer, item.Officer))));
        foreach (var tile in _onDutyCommanderSlots)
            tile.SetCanInvite(filteredCommanders.Exists(static item => !item.Officer.IsLocked));
        _commandersList.ClearAndGenerateContents(this, filteredCommanders);
        _commandersList.ResetSelection();
    }

    void OnSelectedElementChangedEvent(int index, object? element)
    {
        if (index == -1)
            return;

        if (element is not InventoryItem item)
        {
            OfficerRequests.GoToShop();
            return;
        }

        NewFlagType.InventoryItemOfficers.SetSeen(item.RefId);
        if (ReferenceEquals(item, CanvasContext.CurrentSelectedInventoryCommander))
        {
            OnDoubleTapSelection();
            return;
        }

        CanvasContext.CurrentSelectedInventoryCommander = item;
        ClearTileHighlight();
        if (GetEmptySlot() is { } free)
            free.SetSelectedState(!item.Officer.IsLocked);
    }

    DrevanerCrewTileHandler? GetEmptySlot() => Array.Find(_onDutyCommanderSlots, static tile => tile is { IsEmpty: true, IsInCooldown: false, IsLocked: false });

    void ClearTileHighlight() => Array.ForEach(_onDutyCommanderSlots, static tile => tile.SetSelectedState(false));

    void OnDoubleTapSelection()
    {
        // Where everybody has to stay, the first seat says so.
        AssignCommanderToTile(GetEmptySlot() ?? Array.Find(_onDutyCommanderSlots, static tile => tile is { IsInCooldown: false, IsLocked: false }) ?? _onDutyCommanderSlots[0]);
        Deselect();
    }

    void HandleCrewTileSelected(DrevanerCrewTileHandler tile) => AssignCommanderToTile(tile);

    /// <summary>Only here: the server hears of it when the player confirms.</summary>
    void AssignCommanderToTile(DrevanerCrewTileHandler tile)
    {
        if (tile.IsLocked)
            return;
        if (CanvasContext.CurrentSelectedInventoryCommander is not { } selected)
        {
            if (!tile.IsEmpty)
                return;
            if (filteredCommanders.Exists(static item => !item.Officer.IsLocked))
                Popups.ShowTransientBox("first_somebody", "crews");
            else
                Popups.ShowTransientBox("drevaner_seat_alone", "drevaner");
            return;
        }

        if (selected.Officer.IsLocked)
        {
            Popups.ShowTransientBox(new LocaleTextContext("drevaner_joins_{0}", "drevaner") { OverrideBaseIdentifier = true, IdentifierParameters = [selected.Officer.Spec.IdRefs.LocaId] });
            return;
        }

        if (tile.IsInCooldown)
        {
            Popups.ShowTransientBox("drevaner_stays", "drevaner");
            return;
        }

        CanvasContext.Placed[tile.Context.EntitySlot!.Id] = selected.Officer.Id;
        Bind(tile, tile.Context.EntitySlot, selected.Officer);
        ClearTileHighlight();
        Deselect();
        SortAndGenerateList();
        canvasController.RefreshAppearance();
    }

    void Deselect()
    {
        CanvasContext.CurrentSelectedInventoryCommander = null;
        _commandersList.ResetSelection();
    }

    void HandleCrewTileSlotted(Officer? officer, EntitySlot? entitySlot, DrevanerCrewTileHandler tile)
    {
        if (officer == null || entitySlot == null)
            return;

        CanvasContext.Placed.Remove(entitySlot.Id);
        Drevaners.SlotCommanderInto(entitySlot.Id, officer.Id, new SemaphoreCallbackContainer<bool>(
            _ => ShowSeat(officer), _ => ShowSeat(null), officer.GetCategoryHash(ActionType.Assign), officer.Id));

        // Whoever was refused is no longer there, and whoever has come from the other seat has left that.
        void ShowSeat(Officer? seated)
        {
            if (CanvasContext == null)
                return;
            SetupCommanderSlots();
            if (seated != null)
                Bind(tile, Drevaners.GetCommanderSlots().Find(fresh => fresh.Id == entitySlot.Id), seated);
            SortAndGenerateList();
        }
    }

    /// <summary>A patron who was only placed leaves the one who sits there in peace.</summary>
    void HandleCrewTileEmptied(Officer? officer, EntitySlot? entitySlot)
    {
        if (entitySlot != null)
            CanvasContext.Placed.Remove(entitySlot.Id);
        if (entitySlot?.SlotItemId is { } seated && seated == officer?.Id)
            DrevanerManager.ClearSlot(entitySlot, ShowAgain);
        else if (Array.Find(_onDutyCommanderSlots, tile => ReferenceEquals(tile.Context?.EntitySlot, entitySlot)) is { } tile)
            Bind(tile, entitySlot, OfficerIn(entitySlot));
        SortAndGenerateList();
    }

    /// <summary>Goes back to what the server has.</summary>
    void ShowAgain()
    {
        if (CanvasContext == null)
            return;
        SetupCommanderSlots();
        SortAndGenerateList();
    }

    static void HandleCrewTileSkillTreeRequested(Officer? officer) => SectionID.Drevaner_SkillTrees.Enter(officer);

    void OnInfoActivatedEventHandler() => MessageBox.Show(_drevanerInfoMessageContext);

    void OnHelpActivatedEventHandler() => SectionID.SlideShowDialog.Enter(_drevanerHelpDialogContext);
}
