using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Explains the element that it stands on when the player clicks it. One click more closes the tooltip.</summary>
public class TooltipTrigger : Behaviour, IPointerDownHandler, IPointerClickHandler, ITooltipContext
{
    [Stored] OverridableBool _showHeader = new(true);
    [Stored(Optional = true)] LocaleTextContext? _header;
    [Stored] OverridableBool _showDescription = new(true);
    [Stored(Optional = true)] LocaleTextContext? _description;
    [Stored] bool _overrideLocale;
    [Stored] TooltipAnchor _anchorOverride = TooltipAnchor.Undefined;
    [Stored] Vector2 _sizeOverride;

    /// <summary>The tooltip points at this instead of the place that was clicked.</summary>
    [Stored(Optional = true)] Transform? _positionOverrideTarget;
    [Stored] Vector2 _positionOverrideOffset;
    [Stored] bool _isInteractable = true;

    TooltipLoadAndShow? _loader;
    Vector2 _position;
    SiblingController<TooltipTrigger> _siblingController = null!;

    public TooltipAnchor Anchor => _anchorOverride;
    public Vector2 Position => _position;
    public Vector2 Size => _sizeOverride;
    public bool ShouldOverrideDescriptionLocale => _overrideLocale;
    public string? DescriptionOverrideText { get; set; }
    public bool IsInteractable { get => _isInteractable; set => _isInteractable = value; }

    /// <summary>A text shows it and none hides it, whatever the template says.</summary>
    public LocaleTextContext? Header
    {
        get => _showHeader ? _header : null;
        set
        {
            _showHeader.TrySet(value != null);
            _header = value;
        }
    }

    /// <summary>Makes the description anew for each tooltip, where it tells a time.</summary>
    public Func<LocaleTextContext?>? Describe { get; set; }

    /// <inheritdoc cref="Header"/>
    public LocaleTextContext? Description
    {
        get => _showDescription ? Describe?.Invoke() ?? _description : null;
        set
        {
            _showDescription.TrySet(value != null);
            _description = value;
        }
    }

    /// <summary>Whether it has anything to say now.</summary>
    public virtual bool Explains => IsActiveAndEnabled && _isInteractable && (Header != null || Description != null);

    protected override void OnCreated()
    {
        _siblingController = new SiblingController<TooltipTrigger>(this, null);
        _loader = UIManager.Initialized ? UIManager.Instance.TooltipLoader : null;
    }

    protected override void OnEnabled()
    {
        _siblingController.selfEnabled = true;
        if (_loader == null)
            Enabled = false;
        IsInteractable = true;
    }

    protected override void OnDisabled()
    {
        TakeBack();
        IsInteractable = false;
    }

    /// <summary>Closes its tooltip, if that is the one on screen.</summary>
    public void TakeBack()
    {
        if (_loader != null && ReferenceEquals(_loader.Context, this))
            _loader.Hide();
    }

    /// <summary>Otherwise a button around it takes the press, and nobody gets the click.</summary>
    public virtual void OnPointerDown(PointerEvent e)
    {
    }

    public virtual void OnPointerClick(PointerEvent? e)
    {
        if (!_isInteractable || _loader == null)
            return;

        if (_loader.IsShownOrShowing)
        {
            _loader.Hide();
            return;
        }

        // Another element may have been clicked for it.
        _position = _positionOverrideTarget != null ? PlaceOf(_positionOverrideTarget) + _positionOverrideOffset : e?.Position ?? PlaceOf(Transform);
        _loader.Show(this);
    }

    /// <summary>Elements of the user interface lie in pixels already.</summary>
    static Vector2 PlaceOf(Transform target)
    {
        var place = target is RectTransform || Camera.Main == null ? target.Position : Camera.Main.WorldToScreen(target.Position);
        return new Vector2(place.X, place.Y);
    }
}
