/*
 * Turns a drag on a frame's edge into desired sizes. OnInitializeDrag stores the pointer's
 * position and the frame's size, and OnDrag derives DesiredSize from them and raises
 * ResizeRequested; resizing the frame is left to the listeners. Hovering and dragging also drive
 * the cursor and the edge's opacity.
 */
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>The edge by which the player draws a frame wider. It lights up under the pointer.</summary>
public class UIFrameResizeHandler : Behaviour, IPointerEnterHandler, IPointerExitHandler, IInitializeDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    public delegate void ResizeHandler(Vector2 desiredSize);

    const float FadeTime = 0.3f;

    [Stored] UIFrameComponent _frame;
    [Stored(Optional = true)] CanvasGroup? _frameEdge;

    Vector2 _initialDragPosition;
    Vector2 _initialFrameSize;
    bool _isDragging;

    public event ResizeHandler? ResizeRequested;

    public Vector2 DesiredSize { get; private set; }

    public void OnPointerEnter(PointerEvent e) => FadeEdge(1);

    public void OnPointerExit(PointerEvent e)
    {
        // The pointer may leave the edge during a drag, which keeps it lit until OnEndDrag.
        if (!_isDragging)
            FadeEdge(0);
    }

    public void OnInitializeDrag(PointerEvent e)
    {
        _initialDragPosition = InCanvas(e);
        _initialFrameSize = _frame.CachedRect.Size;
    }

    public void OnBeginDrag(PointerEvent e) => _isDragging = true;

    public void OnDrag(PointerEvent e)
    {
        // Measured from the start of the drag, not from the last step: a frame 300 wide, dragged
        // from x 400 to 460, asks for 360.
        DesiredSize = _initialFrameSize - (_initialDragPosition - InCanvas(e));
        ResizeRequested?.RaiseBy(listener => listener(DesiredSize));
    }

    public void OnEndDrag(PointerEvent e)
    {
        _isDragging = false;
        FadeEdge(0);
    }

    Vector2 InCanvas(PointerEvent e) => Canvas.Above(Transform) is { } canvas ? canvas.Root.UiTransform!.FromScreen(e.Position) : e.Position;

    void FadeEdge(float opacity)
    {
        if (opacity > 0)
            CursorManager.Instance.SetCursor(CursorManager.CursorType.ResizeHorizontal);
        else
            CursorManager.Instance.Reset(CursorManager.CursorType.ResizeHorizontal);
        if (_frameEdge == null)
            return;
        // Ends a fade still under way, which would work against the new one.
        Tweens.Kill(_frameEdge);
        Tweens.Fade(_frameEdge, opacity, FadeTime);
    }
}
