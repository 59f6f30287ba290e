/*
 * Eases its content towards the offset of the chosen page. A flick picks the neighbouring page,
 * FocusOn sets the target and tells the listeners, and OnUpdate does the moving, so the event
 * comes before the page arrives.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>Pages side by side, turned by a flick.</summary>
public class SwipeScroller : Behaviour
{
    // Nearer than this a page is there.
    const float SnapDistance = 3;

    [Stored] SwipeController _swipeController;
    [Stored] RectTransform _content;

    /// <summary>Where the content stands for each page.</summary>
    [Stored] float[] _contentOffsets = [];
    [Stored] int _startContentIndex;
    [Stored] float _lerpSpeed = 10;

    float _targetX;
    int _currentContentIndex;

    /// <summary>Another page comes. A handler is held once.</summary>
    public HubEvent<int> OnFocusEvent;

    protected override void OnStarted() => FocusOnInstantly(_startContentIndex);

    protected override void OnEnabled() => Hear(ref _swipeController.OnSwipeEvent, Turn);

    protected override void OnUpdate()
    {
        var x = _content.AnchoredPosition.X;
        if (x == _targetX)
            return;

        // Each frame covers a share of what is left: at speed 10 a frame of 0.02 s covers a fifth,
        // so 0 goes to 20 and then 36 on the way to 100. The cap of 1 keeps a long frame from
        // overshooting.
        x += (_targetX - x) * Math.Min(Clock.Delta * _lerpSpeed, 1);
        MoveTo(Math.Abs(_targetX - x) < SnapDistance ? _targetX : x);
    }

    /// <summary>
    /// The index has to lie within the offsets; only Turn checks it.
    /// </summary>
    public void FocusOn(int index)
    {
        _currentContentIndex = index;
        _targetX = _contentOffsets[index];
        OnFocusEvent.Raise(index);
    }

    public void FocusOnInstantly(int index)
    {
        FocusOn(index);
        MoveTo(_targetX);
    }

    void Turn(SwipeController.Direction direction)
    {
        // A flick to the left brings the next page. At either end it is ignored.
        var next = _currentContentIndex + (direction == SwipeController.Direction.Left ? 1 : -1);
        if (next >= 0 && next < _contentOffsets.Length)
            FocusOn(next);
    }

    void MoveTo(float x) => _content.AnchoredPosition = _content.AnchoredPosition with { X = x };
}
