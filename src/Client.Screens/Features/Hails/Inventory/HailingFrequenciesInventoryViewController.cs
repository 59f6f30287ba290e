/*
 * Lets the player choose a greeting for each ship and save it. Picking a ship leads to ShowShip,
 * which reads what it carries and passes that to Show; picking a greeting leads to Show if it is
 * owned, or to a tooltip if not. Show holds the pending choice and decides whether saving makes
 * sense. Save sends it to the manager, and both answers, good or bad, come back through ShowShip,
 * so that the screen ends on what the ship carries.
 */
using System.Collections;
using System.Linq;
using System.Numerics;
using static Vantro.Orvex.HailingFrequencies.HailingFrequenciesLocaleSettings;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>All greetings, and which of them each ship carries. What is picked is carried when the player says so; picking nothing takes it off again.</summary>
public class HailingFrequenciesInventoryViewController : ViewController<HailingFrequenciesInventoryContext>, IDataContextProvider
{
    /// <summary>
    /// First half of the semaphore key; the ship's ID is the second. The save button and the
    /// requests must use the same pair to belong together.
    /// </summary>
    const int Lock = (int)SectionID.HailingFrequencies_Inventory;
    /// <summary>
    /// Stands for no greeting, and for no ship in the semaphore key. In Picked it is a choice,
    /// unlike null.
    /// </summary>
    const long None = -1;

    static readonly int IsUnlocked = NameHash.Of("IsUnlocked");

    [Stored] Animator _animator;
    [Stored] HailingFrequenciesLocaleSettings _localeSettings;
    [Stored] TextLocalizer _title;
    [Stored] SelectableList _hailingFrequenciesList;
    [Stored] SelectableList _shipsList;
    [Stored] ShipTileWidget _selectedShipWidget;
    [Stored] HullInfoWidget _hullInfoWidget;
    [Stored] IRewardableWidget _iRewardableWidget;
    [Stored] SceneObject _emptyHailingFrequencyObject;
    [Stored] HailingFrequencyItemWidget _selectedHailingFrequencyWidget;

    /// <summary>Takes the greeting off again.</summary>
    [Stored] GenericButtonWidget _selectedHailingFrequencyButton;
    [Stored] GenericButtonWidget _saveButtonWidget;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] GenericButtonWidget _viewButton;
    [Stored] HailingFrequenciesPreviewPopupWidget _previewPopupWidget;

    /// <summary>Why there are none yet.</summary>
    [Stored] TextLocalizer _lockedMessage;

    /// <summary>Tells of a greeting that the player hasn't won.</summary>
    [Stored] VisibilityController _infoVisibilityController;
    [Stored] TooltipWidget _tooltipWidget;

    /// <summary>Seconds until greetings are explained to whoever sees them for the first time.</summary>
    [Stored] float _explainAfter = 1;

    /// <summary>
    /// Set by the ship list's selection; ShowShip relies on it not being null.
    /// </summary>
    FleetPlayerData? _selectedFleet;

    /// <summary>What the ship would carry.</summary>
    InventoryItem? _selectedHailingFrequency;
    /// <summary>
    /// What was tapped last, owned or not, so it can differ from the pending choice. Only Follow
    /// may set it, as the preview event hangs on it.
    /// </summary>
    HailingFrequencyInventoryItemContext? _inventoryItemContext;
    Routine? _explaining;

    static HailingFrequenciesManager Hails => HailingFrequenciesManager.Instance;

    /// <summary>
    /// Read from the ship on each use, so it shows a saved change without any copy to update.
    /// </summary>
    long Carried => _selectedFleet is { HasShip: true } fleet && fleet.Ship.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Hailing_Frequency, out var id) ? id : None;

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        // Must be read before a ship is selected, as that runs Show, which overwrites Picked. Say
        // the ship carries 12: a left 15 is selected again, -1 empties the place, and 12 needs
        // nothing more.
        var left = Sections.Activation.isGoBackStep ? CanvasContext.Picked : null;
        _title.SetContext(CanvasContext.Title);
        Hear(ref _hailingFrequenciesList.SelectedElementChangedEvent, OnHailPicked);
        Hear(ref _shipsList.SelectedElementChangedEvent, OnShipPicked);
        OnClick(_selectedHailingFrequencyButton, PickNone);
        OnClick(_saveButtonWidget, Save);
        OnClick(_infoButton, Explain);
        OnClick(_viewButton, Preview);
        Hear(ref FleetEvents.PlayerShipCosmeticsUpdatedEvent, OnShipChanged);
        _animator.SetBoolSafe(IsUnlocked, Hails.IsFeatureUnlocked);
        _lockedMessage.SetContext(new LocaleTextContext(_localeSettings.InventoryInfoTooltipDescription) { TextParameters = [Hails.MinimumLevelRequired] });
        _hailingFrequenciesList.ClearAndGenerateContents(this, CanvasContext.HailingFrequencies);
        _shipsList.ClearAndGenerateContents(this, CanvasContext.SortedFleets);
        // Comes after the handlers are hooked up and both lists are filled, since the selection
        // event is what brings the ship onto the screen.
        _shipsList.SelectElement((object?)CanvasContext.CurrentFleet);
        // Whoever has read the explanation goes on choosing.
        if (left == None)
            PickNone();
        else if (left != null && left != Carried)
            _hailingFrequenciesList.SelectElement((object?)CanvasContext.HailingFrequencies.FirstOrDefault(hail => hail.HailingFrequency.Cosmetic.Id == left));
        if (!Hails.IsTutorialViewed)
            _explaining = StartRoutine(ExplainSoon());
    }

    protected override void AboutToHide()
    {
        StopRoutine(_explaining);
        // The context is kept in the section's storage after the screen hides, so the preview
        // handler has to come off its item.
        Follow(null);
        _hailingFrequenciesList.ClearContents();
        _shipsList.ClearContents();
        foreach (var widget in (Widget[])[_selectedHailingFrequencyWidget, _selectedShipWidget, _hullInfoWidget, _iRewardableWidget, _tooltipWidget, _previewPopupWidget])
            widget.Drop();
    }

    void OnShipPicked(int index, object? picked)
    {
        if (picked is not FleetPlayerData fleet)
            return;
        _selectedFleet = fleet;
        // Remembered in the context, from which the next visit takes its ship.
        CanvasContext.Choose(fleet);
        ShowShip();
    }

    void OnShipChanged(Ship ship)
    {
        if (ship.ID == _selectedFleet?.Ship?.ID)
            ShowShip();
    }

    void ShowShip()
    {
        _selectedShipWidget.Present(this, _selectedFleet!);
        _hullInfoWidget.Present(this, _selectedFleet!.Ship);
        _iRewardableWidget.Present(this, _selectedFleet!.Ship);
        // Before Show, so that a cleared selection can't replace the greeting that the ship
        // carries.
        _hailingFrequenciesList.ResetSelection();
        var carried = Carried;
        Show(carried == None ? null : Hails.GetHailingFrequency(carried));
    }

    void Show(InventoryItem? hail)
    {
        _selectedHailingFrequency = hail;
        CanvasContext.Picked = hail?.Cosmetic.Id ?? None;
        _emptyHailingFrequencyObject.SetActive(hail == null);
        _selectedHailingFrequencyWidget.SetShown(hail != null);
        _selectedHailingFrequencyWidget.Present(this, hail == null ? null : new HailingFrequencyItemContext(hail));
        // Saving is offered only for a real change. If the ship carries 12, nothing picked is one
        // and so is an owned 15; 12 itself isn't, nor is a greeting that the player lacks.
        var isChange = hail == null ? Carried != None : hail.IsOwned && hail.Cosmetic.Id != Carried;
        _saveButtonWidget.SemaphoreButtonListener.SetSemaphoreIdentifiers(Lock, _selectedFleet?.Ship?.ID ?? None);
        _saveButtonWidget.OverrideInteractable(isChange);
    }

    void OnHailPicked(int index, object? picked)
    {
        // Comes first, because TellOf compares its greeting with the one followed.
        Follow(picked as HailingFrequencyInventoryItemContext);
        // A greeting that isn't owned never reaches Show: the pending choice and the save button
        // stay as they were, and only the tooltip speaks of it.
        if (_inventoryItemContext is not { HailingFrequency: var hail } context)
        {
            Show(null);
        }
        else if (hail.IsOwned)
        {
            if (NewFlagType.InventoryItemCosmetics.IsNew(context.NewFlagID))
                NewFlagType.InventoryItemCosmetics.SetSeen(context.NewFlagID);
            Show(hail);
        }
        else if (!_hailingFrequenciesList.TryScrollToIndex(index, 0.5f, 0.5f, 0.15f, () => TellOf(context)))
        {
            // No scrolling means no callback, so the tooltip is shown at once.
            TellOf(context);
        }
    }

    void Follow(HailingFrequencyInventoryItemContext? picked)
    {
        // Taken off the old item first; otherwise picking the same one twice would open the
        // preview twice.
        if (_inventoryItemContext != null)
            _inventoryItemContext.OnPreviewPopupRequestedEvent -= Preview;
        _inventoryItemContext = picked;
        if (picked is { HailingFrequency.IsOwned: true })
            picked.OnPreviewPopupRequestedEvent += Preview;
    }

    void TellOf(HailingFrequencyInventoryItemContext locked)
    {
        var target = locked.TooltipTargetTransform;
        // After scrolling, the player may have tapped something else, or the item may have no
        // place on the screen to point at.
        if (locked != _inventoryItemContext || target == null)
            return;

        var id = locked.HailingFrequency.Cosmetic.IdRefs.LocaId;
        var place = new Vector2(target.Position.X, target.Position.Y);
        _tooltipWidget.Present(this, new TooltipContext(place, Of(_localeSettings.NameTemplate, id), Of(_localeSettings.WidgetTooltipDescription, id)));
        _infoVisibilityController.Show();
        _tooltipWidget.RefreshAppearance();
    }

    void PickNone()
    {
        _hailingFrequenciesList.ResetSelection();
        Show(null);
    }

    void Save()
    {
        if (_selectedFleet is not { HasShip: true } fleet)
        {
            Debug.LogError("Save button clicked without a selected ship!");
            return;
        }

        var ship = fleet.Ship.ID;
        // No pending choice means taking the greeting off. Nothing is changed here on the screen;
        // that waits for the answer.
        if (_selectedHailingFrequency?.Cosmetic is { } hail)
            Hails.ApplyHailingFrequency(fleet, hail.Id, new SemaphoreCallbackContainer<long>(_ => OnSaved(), OnFailed, Lock, ship));
        else
            Hails.RemoveHailingFrequency(fleet, new SemaphoreCallbackContainer<int>(_ => OnSaved(), OnFailed, Lock, ship));
    }

    void OnSaved()
    {
        // The answer can come after the screen has let go of its context.
        if (CanvasContext != null && _selectedFleet != null)
            ShowShip();
    }

    void OnFailed(GSError? error)
    {
        Debug.LogErrorFormat("Cosmetic change failed={0}", error);
        // A failure also shows the ship anew, which drops the pending choice in favour of what is
        // really carried.
        OnSaved();
    }

    void Preview()
    {
        // The tapped greeting goes before the pending one, but only if owned. After a tap on a
        // locked one, the preview shows the pending choice, or nothing if there is none.
        if ((_inventoryItemContext?.HailingFrequency is { IsOwned: true } picked ? picked : _selectedHailingFrequency) is not { } hail)
            return;
        _previewPopupWidget.Present(this, new HailingFrequencyItemContext(hail));
        _previewPopupWidget.ShowPopup();
    }

    IEnumerator ExplainSoon()
    {
        yield return _explainAfter;
        // The explanation is a place of its own: whoever has gone on meanwhile isn't called back to it.
        if (SectionID.HailingFrequencies_Inventory.IsCurrent)
            Hails.TryShowHailingFrequenciesTutorial(false, false);
    }

    static void Explain() => Hails.TryShowHailingFrequenciesTutorial(false, true);
}
