using System;

/// <summary>Scrolls a list until a chosen element is in sight, also while the game stands still.</summary>
public class ScrollRectSelector : Behaviour
{
    const float Arrived = 0.0005f;

    /// <summary>The larger, the faster.</summary>
    [Stored] float _scrollSpeed = 10;

    ScrollView ScrollRect => Beside(ref field);
    RectTransform? _target;

    protected override void OnUpdate()
    {
        if (_target == null || ScrollRect.Content == null)
            return;

        var position = ComputeFitScroll(ScrollRect.Content, _target);
        if (Math.Abs(position - ScrollRect.VerticalPosition) < Arrived)
            _target = null;
        else
            ScrollRect.VerticalPosition = position;
    }

    public void CenterOnElement(SceneObject? element)
    {
        if (element != null && element.Transform is RectTransform target && ScrollRect.Content is { Size.Y: > 0 })
            CenterOnElement(target);
    }

    public void CenterOnElement(RectTransform target) => _target = target;

    /// <summary>Goes from 0 at the bottom to 1 at the top: where the list is in the next frame.</summary>
    float ComputeFitScroll(RectTransform content, RectTransform target)
    {
        var (all, seen, wanted) = (content.ScreenRect, ScrollRect.Viewport.ScreenRect, target.ScreenRect);
        var range = all.Height - seen.Height;
        var missing = wanted.Max.Y > seen.Max.Y ? wanted.Max.Y - seen.Max.Y : wanted.Min.Y < seen.Min.Y ? wanted.Min.Y - seen.Min.Y : 0;
        return range <= 0 || missing == 0
            ? ScrollRect.VerticalPosition
            : Math.Clamp(ScrollRect.VerticalPosition + missing / range * Math.Min(1, _scrollSpeed * Clock.UnscaledDelta), 0, 1);
    }
}
