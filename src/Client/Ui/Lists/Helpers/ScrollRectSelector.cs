using System;
using Vantro.Engine;
using Vantro.Engine.Ui;

/// <summary>Scrolls a list until a chosen element is in sight, also while the game stands still.</summary>
public class ScrollRectSelector : Behaviour
{
    const float Arrived = 0.0005f;

    /// <summary>The larger, the faster.</summary>
    [Stored] float _scrollSpeed = 10;

    ScrollView _scrollRect = null!;
    RectTransform? _target;

    protected override void OnStarted() => _scrollRect = GetComponent<ScrollView>()!;

    protected override void OnUpdate()
    {
        if (_target == null || _scrollRect.Content == null)
            return;

        var position = ComputeFitScroll(_scrollRect.Content, _target);
        if (Math.Abs(position - _scrollRect.VerticalPosition) < Arrived)
            _target = null;
        else
            _scrollRect.VerticalPosition = position;
    }

    public void CenterOnElement(SceneObject? element)
    {
        if (element != null && element.Transform is RectTransform target && _scrollRect.Content is { Size.Y: > 0 })
            CenterOnElement(target);
    }

    public void CenterOnElement(RectTransform target) => _target = target;

    /// <summary>Goes from 0 at the bottom to 1 at the top: where the list is in the next frame.</summary>
    float ComputeFitScroll(RectTransform content, RectTransform target)
    {
        var (all, seen, wanted) = (content.ScreenRect, _scrollRect.Viewport.ScreenRect, target.ScreenRect);
        var range = all.Height - seen.Height;
        var missing = wanted.Max.Y > seen.Max.Y ? wanted.Max.Y - seen.Max.Y : wanted.Min.Y < seen.Min.Y ? wanted.Min.Y - seen.Min.Y : 0;
        return range <= 0 || missing == 0
            ? _scrollRect.VerticalPosition
            : Math.Clamp(_scrollRect.VerticalPosition + missing / range * Math.Min(1, _scrollSpeed * Clock.UnscaledDelta), 0, 1);
    }
}
