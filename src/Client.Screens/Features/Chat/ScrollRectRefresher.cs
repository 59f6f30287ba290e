using System.Numerics;

namespace Vantro.Orvex.Chat;

/// <summary>Tells when the player wants more than a scroll view has, by pulling it past its top or by coming near it.</summary>
public class ScrollRectRefresher : Behaviour, IBeginDragHandler, IEndDragHandler
{
    /// <summary>Hundredths of the visible part that the player has to pull.</summary>
    [Stored] int _refreshThresholdPrecentage = 5;

    float _place;
    bool _dragging;

    /// <summary>True for a pull; false when the edge only comes near, and more should be there before it is reached.</summary>
    public HubEvent<bool> OnRefresh;
    public HubEvent OnScrollChange;

    public ScrollView ScrollRect => Beside(ref field);

    /// <summary>Less than a window is left above what is seen.</summary>
    public bool IsNearTop => HiddenHeight > 0 && (1 - ScrollRect.VerticalPosition) * HiddenHeight < ViewHeight;

    float ViewHeight => ScrollRect.Viewport.Size.Y;
    float HiddenHeight => ScrollRect.Content!.Size.Y - ViewHeight;

    public void OnBeginDrag(PointerEvent e) => _dragging = true;

    public void OnEndDrag(PointerEvent e)
    {
        if (!_dragging)
            return;

        _dragging = false;
        var distance = ViewHeight * _refreshThresholdPrecentage / 100;
        if (ScrollRect.VerticalPosition >= (HiddenHeight <= 0 ? 1 : distance / HiddenHeight + 1))
            OnRefresh.Raise(true);
    }

    protected override void OnEnabled() => Hear(ScrollRect.Changed, Follow);

    void Follow(Vector2 place)
    {
        // Only counts from below the top: what comes in there moves the place, too, but downwards.
        var isGoingUp = place.Y > _place && place.Y > 0;
        _place = place.Y;
        if (isGoingUp && IsNearTop)
            OnRefresh.Raise(false);
        OnScrollChange.Raise();
    }
}
