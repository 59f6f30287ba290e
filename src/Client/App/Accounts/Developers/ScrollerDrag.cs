namespace Vantro.Engine.Login.Developers;

/// <summary>Keeps the end of a growing text in view, unless its reader has scrolled away from it.</summary>
public class ScrollerDrag : Behaviour, IBeginDragHandler, IEndDragHandler, IScrollHandler
{
    /// <summary>How close to the end counts as being there.</summary>
    const float _logAutoScrollRange = 10;

    [Stored] ScrollView _scrollView;

    bool _isAutoScrollingLog = true;

    bool IsNearEnd => _scrollView.VerticalPosition * Hidden <= _logAutoScrollRange;
    float Hidden => _scrollView.Content!.Rect.Height - _scrollView.Viewport.Rect.Height;

    protected override void OnLateUpdate()
    {
        if (_isAutoScrollingLog && Hidden > 0)
            _scrollView.VerticalPosition = 0;
    }

    public void OnBeginDrag(PointerEvent e) => _isAutoScrollingLog = false;

    public void OnEndDrag(PointerEvent e) => _isAutoScrollingLog = IsNearEnd;

    public void OnScroll(PointerEvent e) => _isAutoScrollingLog = e.Scroll.Y < 0 && IsNearEnd;
}
