/*
 * Runs the popup from which a fleet sends a greeting. Binding fills the sorted list and starts the
 * fleet's cooldown timer; showing it hooks up the events and blocks gestures. Each update then
 * ticks the cooldown, follows the fleet on the screen and counts down to hiding. A pick sends the
 * greeting only if it is owned and no cooldown runs.
 */
using System;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>What a fleet can call to the others. One tap sends it; whoever doesn't want to say anything may simply wait.</summary>
public class HailingFrequenciesPopupViewController : ViewController<HailingFrequenciesPopupContext>, IDataContextProvider
{
    static readonly int HasItems = NameHash.Of("HasItems");
    static readonly int InCooldown = NameHash.Of("InCooldown");

    /// <summary>What was sent last comes first, then what the player has.</summary>
    static readonly SortFunction Order = SortFunction.Generate("cosmetics", SortingPredicates.HailingFrequenciesRecentSort, SortingPredicates.CosmeticOwnedSort);

    [Stored] Animator _animator;
    [Stored] SelectableList _selectableList;

    /// <summary>Speaks to who has no greetings.</summary>
    [Stored] TextLocalizer _textLocalizer;
    [Stored] GenericButtonWidget _inventoryButton;
    [Stored] HailingFrequenciesLocaleSettings _localeSettings;
    [Stored] RectTransform _popupRectTransform;
    [Stored] RectTransform _tailRectTransform;
    [Stored] TimerWidget _timerWidget;

    /// <summary>Units that stay free between the tail and a corner of the popup.</summary>
    [Stored] float _tailMargin = 36;

    /// <summary>
    /// Null means that a greeting may be sent. The same timer is lent to the fleet's data, so both
    /// are set and cleared together.
    /// </summary>
    TimerDataContext? _cooldown;
    /// <summary>
    /// Seconds left, in unscaled time, until the popup hides by itself.
    /// </summary>
    float _autoHideTimer;
    /// <summary>
    /// What Gestures.IsBlocked was before the popup set it. AboutToHide puts it back, so a block
    /// that was there before outlasts the popup.
    /// </summary>
    bool _wasTouchBlocked;

    static HailingFrequenciesManager Hails => HailingFrequenciesManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        var hails = Hails.HasHailingFrequencies ? Hails.GetAllHailingFrequencies() : [];
        hails.SafeSort(Order);
        _selectableList.ClearAndGenerateContents(this, hails.ConvertAll(static item => new HailingFrequencyItemContext(item)));
        _selectableList.ResetSelection();
        _textLocalizer.SetContext(_localeSettings.PopupNoItemsMessage);
        var seconds = Hails.GetHailingFrequencyCooldownForDock(CanvasContext.FleetPlayerData.DrydockID);
        // Rounded up, so that the timer doesn't end before the manager's cooldown: 2.3 seconds
        // become 3.
        _cooldown = seconds > 0 ? new TimerDataContext(DateTimeUtils.UtcNow, (int)Math.Ceiling(seconds)) : null;
        CanvasContext.FleetPlayerData.HailingFrequencyCooldownTimer = _cooldown;
        _timerWidget.Present(this, _cooldown);
    }

    protected override void AboutToShow()
    {
        _autoHideTimer = Hails.PopupAutoHideTimeInSeconds;
        Hear(ref _selectableList.SelectedElementChangedEvent, OnHailChosen);
        OnClick(_inventoryButton, OpenInventory);
        Hear(ref Sections.OnSectionChangeCompleted, OnSectionChanged);
        _animator.SetBoolSafe(HasItems, Hails.HasHailingFrequencies);
        _animator.SetBoolSafe(InCooldown, _cooldown != null);
        (_wasTouchBlocked, Gestures.IsBlocked) = (Gestures.IsBlocked, true);
        PointAtFleet();
    }

    protected override void AboutToHide()
    {
        Gestures.IsBlocked = _wasTouchBlocked;
        _timerWidget.Drop();
    }

    protected override void OnUpdate()
    {
        if (CanvasContext == null || canvasController.VisibilityState != VisibilityState.Visible)
            return;

        TickCooldown();
        PointAtFleet();
        // A time of zero or less turns hiding off, and a loading screen halts the countdown.
        if (Hails.PopupAutoHideTimeInSeconds <= 0 || Hub.UI.IsLoadingScreenActive)
            return;
        // A touch anywhere or the mouse on the popup or its ship gives the full time back, not
        // just a pause.
        if (Touches.Count > 0 || IsPointedAt())
            _autoHideTimer = Hails.PopupAutoHideTimeInSeconds;
        else if ((_autoHideTimer -= Clock.UnscaledDelta) <= 0)
            canvasController.Hide();
    }

    /// <summary>Whoever reads with the mouse on it isn't done, nor is whoever has left it on the ship that they held.</summary>
    bool IsPointedAt()
    {
        var anchor = CanvasContext.AnchorPoint;
        var ship = anchor == null ? null : anchor.GetComponentInParent<ShipBarItemLocalViewController>();
        return Mouse.IsPresent && (_popupRectTransform.ScreenRect.Contains(Mouse.Position) || ship != null && ship.UiTransform!.ScreenRect.Contains(Mouse.Position));
    }

    void TickCooldown()
    {
        if (_cooldown == null || !_cooldown.Tick(Clock.Delta))
            return;

        _cooldown.DirtyFlagsObservable.TriggerReactiveEvent();
        if (_cooldown.TimerState != TimerStates.Complete)
            return;
        // From here on OnHailChosen lets a greeting through, without the popup being opened anew.
        _cooldown = null;
        CanvasContext.FleetPlayerData.HailingFrequencyCooldownTimer = null;
        _animator.SetBoolSafe(InCooldown, false);
    }

    /// <summary>The popup stands above its fleet, and moves aside only as far as its tail needs.</summary>
    void PointAtFleet()
    {
        var anchor = CanvasContext.AnchorPoint;
        if (anchor == null)
            return;

        var (place, half) = (anchor.Position, _popupRectTransform.ScreenRect.Size.X / 2);
        // How far the popup's middle may lie from the fleet. The margin is in the popup's units
        // and half is in screen units, so the margin is scaled: at 400 units wide and 800 on the
        // screen, 36 becomes 72 and reach is 400 - 72 = 328. The inner Max avoids a division by
        // zero; the outer one keeps Clamp's lower bound from passing the upper, which would throw.
        var reach = Math.Max(0, half - _tailMargin * half / Math.Max(1, _popupRectTransform.Rect.Size.X / 2));
        var middle = ((RectTransform)_popupRectTransform.Parent!).ScreenRect.Center.X;
        // The popup keeps to its parent's middle as far as reach allows. With a reach of 328, a
        // fleet at 300 and a middle of 960, it goes to 628.
        _popupRectTransform.Position = _popupRectTransform.Position with { X = Math.Clamp(middle, place.X - reach, place.X + reach), Y = place.Y };
        // Set after the popup, so that the tail ends on the fleet even if it moves along with its
        // popup.
        _tailRectTransform.Position = _tailRectTransform.Position with { X = place.X };
    }

    void OnHailChosen(int index, object? chosen)
    {
        if (index < 0 || chosen is not HailingFrequencyItemContext hail)
            return;
        // A greeting that isn't owned is described, and the popup stays open.
        if (!hail.IsOwned)
            Popups.ShowTransientBox(new LocaleTextContext(_localeSettings.WidgetTooltipDescription) { IdentifierParameters = [hail.HailingFrequencyCosmetic.IdRefs.LocaId] });
        if (!hail.IsOwned || _cooldown != null)
            return;
        Hails.SendHailingFrequency(CanvasContext.FleetPlayerData, hail.HailingFrequencyCosmetic);
        canvasController.Hide(true);
    }

    /// <summary>
    /// The fleet goes along so that the inventory can open on its ship.
    /// </summary>
    void OpenInventory() => SectionID.HailingFrequencies_Inventory.Enter(CanvasContext.FleetPlayerData);

    void OnSectionChanged(SectionStatus status)
    {
        // Changing between galaxy and system keeps the popup; any other section hides it.
        if (status.CurrentSection is not (SectionID.Navigation_Galaxy or SectionID.Navigation_System))
            canvasController.Hide(true);
    }
}
