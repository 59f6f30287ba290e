/*
 * Draws a count as a badge and stays registered with PipManager from its start to its destruction.
 * The manager works out Count, IconType and Waits from the PipType filter and writes them here,
 * unless ControlledByPipManager is off and the owner does so. A changed count or icon asks for a
 * redraw, which ends in Draw. Hide overrules the count until Show, which has it worked out afresh.
 */
using System;

namespace Vantro.Orvex.Notifications;

/// <summary>A badge: the sum of what it counts, or an exclamation mark. Without anything to tell it is hidden.</summary>
public class NotificationPipWidget : Widget<bool>
{
    /// <summary>
    /// Limits only the label: a Count of 120 is shown as 99 but still reads back as 120.
    /// </summary>
    const long _maxToDisplay = 99;

    [Stored] PipTypeFilter? _pipTypeFilter;
    [Stored(Optional = true)] TextLocalizer? _label;
    [Stored] LocaleTextContext _attentionContext = new("shared_exclamation_mark", "shared_common");
    [Stored] LocaleTextContext _defaultContext = new("shared_int", "shared_common");
    [Stored(Optional = true)] VisibilityController? _visibilityController;
    [Stored(Optional = true)] Graphic? _ground;
    [Stored] Color _waits = Color.White;
    [Stored] Color _rests = Color.White;

    /// <summary>False for a badge whose owner sets its count.</summary>
    [Stored] public bool ControlledByPipManager = true;

    long _count;
    PipNotificationIconType _iconType;
    bool _visiblityOverriden;

    public PipTypeFilter? PipType
    {
        get => _pipTypeFilter;
        set
        {
            // Compares references, so a filter altered in place goes unnoticed; assign another
            // object to have the badge counted anew.
            if (ReferenceEquals(_pipTypeFilter, value))
                return;
            _pipTypeFilter = value;
            Pips.UpdatePip(this);
            RefreshAppearance();
        }
    }

    public long Count
    {
        get => _count;
        set
        {
            if (_count == value)
                return;
            _count = value;
            RefreshAppearance();
        }
    }

    public PipNotificationIconType IconType
    {
        get => _iconType;
        set
        {
            if (_iconType == value)
                return;
            _iconType = value;
            RefreshIconType();
        }
    }

    /// <summary>Whether something that it counts waits for the player.</summary>
    public bool Waits
    {
        set
        {
            if (_ground != null)
                _ground.Color = value ? _waits : _rests;
        }
    }

    static PipManager Pips => Hub.PipManager;

    protected override void OnCreated()
    {
        if (_visibilityController == null)
            _visibilityController = GetComponent<VisibilityController>();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RefreshAppearance();
    }

    protected override void OnStarted()
    {
        // Number is the field's default, and setting it again does nothing, so the label gets its
        // first context here, even when the Hub isn't ready.
        RefreshIconType();
        if (!Hub.Initialized)
            return;
        Pips.RegisterPip(this);
        if (TutorialManager.HidesBadges)
            Hide();
        else
            Show();
    }

    protected override void OnDestroyed()
    {
        // Without this the manager would keep a destroyed badge in its list, and go on updating
        // it, until Forget.
        if (Hub.Initialized)
            Pips.UnregisterPip(this);
        base.OnDestroyed();
    }

    /// <summary>Hides the badge until <see cref="Show"/>, whatever it counts.</summary>
    public void Hide()
    {
        _visiblityOverriden = true;
        if (_visibilityController != null)
            _visibilityController.Hide();
    }

    public void Show()
    {
        _visiblityOverriden = false;
        Pips.UpdatePip(this);
        // Changes made while hidden were stored but not drawn, and the Count setter ignores an
        // equal value, so the redraw has to be asked for here.
        RefreshAppearance();
    }

    // The badge has no context of its own, so that both states are drawn alike.
    protected override void SetWidgetData() => Draw();

    protected override void ClearWidgetData() => Draw();

    void RefreshIconType()
    {
        if (_label != null)
            _label.SetContext(_iconType == PipNotificationIconType.ExclamationMark ? _attentionContext : _defaultContext);
        RefreshAppearance();
    }

    void Draw()
    {
        if (_visiblityOverriden)
            return;
        if (_label != null)
            _label.SetTextParameters(Math.Min(_count, _maxToDisplay));
        if (_visibilityController == null)
            return;

        _visibilityController.Force = true;
        // An exclamation mark needs a count other than zero as well, or the badge is hidden.
        if (_count != 0)
            _visibilityController.Show();
        else
            _visibilityController.Hide();
    }
}
