using ListItemType = Vantro.Orvex.Cosmetics.ShipCosmeticManagementListItemContext.ListItemType;

namespace Vantro.Orvex.Cosmetics;

/// <summary>Dresses a ship: what the player picks is tried on at once, and worn after a press.</summary>
public class ShipCosmeticsManagementViewController : ShipCosmeticsViewController<ShipCosmeticsManagementContext>
{
    const int Lock = (int)SectionID.ShipCosmetics_Management;

    [Stored] TextLocalizer _screenTitle;
    [Stored] GenericButtonWidget _applyButton;
    [Stored] SelectableList _selectableList;
    [Stored] TextLocalizer _cosmeticInfoPanel;

    ShipCosmeticManagementListItemContext? _selected;

    long ShipId => CanvasContext.FleetPlayerData.Ship?.ID ?? 0;

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
        {
            Debug.LogErrorFormat("{0}::AboutToShow() - null context!", GetType().FullName);
            return;
        }

        _screenTitle.SetIdentifierParams(CanvasContext.FleetPlayerData.Hull?.IdRefs.LocaId ?? 0);
        _applyButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(Lock, ShipId);
        OnClick(_applyButton, ApplyButtonPressedEventHandler);
        Hear(ref _selectableList.SelectedElementChangedEvent, SelectedListElementChangedEventHandler);
        Hear(ref FleetEvents.PlayerShipCosmeticsUpdatedEvent, OnShipPainted);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _selected = null;
    }

    void SelectedListElementChangedEventHandler(int index, object? selectedObject)
    {
        if (selectedObject is not ShipCosmeticManagementListItemContext choice || choice == _selected)
            return;

        if (choice.CurrentListItemType == ListItemType.MoreCosmetics)
        {
            _selectableList.SelectElement((object?)_selected);
            SectionID.ShipCosmetics_Research.Enter(new ShipCosmeticsResearchContext { SelectedTabIndex = CanvasContext.SelectedTabIndex });
            return;
        }

        _selected = choice;
        ShowLook(choice.Cosmetic, choice.CosmeticSlot, CanvasContext.FleetPlayerData.HullID, CanvasContext.FleetPlayerData);
        _cosmeticInfoPanel.SetContext(_shipCosmeticsLocaleSettings.GetAutoAssignTextContext(CanvasContext.SelectedTabIndex));
        ShowButton();
    }

    void ShowButton()
    {
        var isApplied = _selected is not { IsApplied: false };
        _applyButton.OverrideInteractable(!isApplied);
        _applyButton.OverrideTextContext(isApplied ? _shipCosmeticsLocaleSettings.CosmeticAppliedButtonLabelContext : _shipCosmeticsLocaleSettings.ApplyCosmeticButtonLabelContext);
    }

    void OnShipPainted(Ship ship) => ShowButton();

    void ApplyButtonPressedEventHandler()
    {
        if (_selected is not { IsApplied: false } choice)
            return;

        var users = OrvexApp.Service<UserProfileService>();
        if (choice.Cosmetic is { } cosmetic)
            users.ApplyCosmetic(cosmetic.Id, ShipId, new SemaphoreCallbackContainer<long>(null, null, Lock, ShipId));
        else
            users.RemoveCosmetic((int)choice.CosmeticSlot, ShipId, new SemaphoreCallbackContainer<int>(null, null, Lock, ShipId));
    }
}
