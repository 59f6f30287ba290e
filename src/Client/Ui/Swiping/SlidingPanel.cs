using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>A panel that grows to the size of what is around it, and back, by a swipe that begins on it or by a button.</summary>
public class SlidingPanel : Behaviour
{
    static readonly Quaternion HalfTurn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI);

    /// <summary>True when the panel begins to open, false when it is open.</summary>
    public Action<bool>? PanelExpandAction;

    /// <summary>True when the panel begins to close, false when it is closed.</summary>
    public Action<bool>? PanelCollapseAction;

    [Stored] SlideType _slideType;
    [Stored] Curve _lerpCurve = Curve.EaseInOut(0, 0, 1, 1);

    /// <summary>A move lasts 1 / speed seconds.</summary>
    [Stored] float _lerpSpeed = 1.5f;

    /// <summary>An arrow that turns round with each move.</summary>
    [Stored] RectTransform _imageTransform;

    /// <summary>Seconds that a swipe may take; below 0 any.</summary>
    [Stored] float _timeToSwipe = -1;

    RectTransform _expandedRectTransform = null!;
    SwipeRecognizer Swipe => field ??= new SwipeRecognizer(IsHorizontal ? SwipeDirection.Horizontal : SwipeDirection.Vertical)
    {
        TimeToSwipe = _timeToSwipe < 0 ? float.PositiveInfinity : _timeToSwipe
    };
    float _startSize;
    float _currentDistance;
    float _targetDistance;
    float _time;
    bool _transitionComplete = true;
    bool _in = true;

    bool IsHorizontal => _slideType is SlideType.ExpandLeft or SlideType.ExpandRight;

    SwipeDirection OpeningSwipe => _slideType switch
    {
        SlideType.ExpandLeft => SwipeDirection.Left,
        SlideType.ExpandRight => SwipeDirection.Right,
        SlideType.ExpandUp => SwipeDirection.Up,
        _ => SwipeDirection.Down
    };

    float Size
    {
        get => Along(UiTransform!.Size);
        set => UiTransform!.SetSize(IsHorizontal ? UiTransform.Size with { X = value } : UiTransform.Size with { Y = value });
    }

    protected override void OnCreated()
    {
        _startSize = Size;
        _expandedRectTransform = (Transform.Parent as RectTransform)!;
        Swipe.Recognized += OnSwipe;
    }

    protected override void OnStarted() => Gestures.Add(Swipe);

    protected override void OnUpdate()
    {
        if (_transitionComplete)
            return;

        _time = Math.Clamp(_time + Clock.Delta * _lerpSpeed, 0, 1);
        Size = _currentDistance + (_targetDistance - _currentDistance) * _lerpCurve.At(_time);
        if (_time < 1)
            return;

        (_transitionComplete, _in) = (true, !_in);
        Tell(collapse: _in, start: false);
    }

    protected override void OnDestroyed() => Gestures.Remove(Swipe);

    public void ToggleSlideTo() => ToggleSlideToNew();

    /// <summary>Does nothing while the panel moves.</summary>
    public void ToggleSlideToNew()
    {
        if (!_transitionComplete)
            return;

        Tell(collapse: !_in, start: true);
        (_time, _transitionComplete) = (0, false);
        (_currentDistance, _targetDistance) = (Size, _in ? Along(_expandedRectTransform.Size) : _startSize);
        _imageTransform.LocalRotation *= HalfTurn;
    }

    /// <summary>Closed at once.</summary>
    public void Reset()
    {
        (_time, _transitionComplete, _in) = (0, true, true);
        Size = _startSize;
        TriggerPanelCollapseAction(false);
    }

    public void TriggerPanelExpandAction(bool start) => PanelExpandAction?.Invoke(start);

    public void TriggerPanelCollapseAction(bool start) => PanelCollapseAction?.Invoke(start);

    /// <summary>The area in which a swipe has to begin, in pixels of the screen.</summary>
    public Rect CalculateButtonRect() => UiTransform!.ScreenRect;

    void OnSwipe(SwipeRecognizer swipe)
    {
        if (IsActiveAndEnabled && CalculateButtonRect().Contains(swipe.StartPosition) && swipe.Direction == OpeningSwipe == _in)
            ToggleSlideToNew();
    }

    void Tell(bool collapse, bool start)
    {
        if (collapse)
            TriggerPanelCollapseAction(start);
        else
            TriggerPanelExpandAction(start);
    }

    float Along(Vector2 size) => IsHorizontal ? size.X : size.Y;
}
