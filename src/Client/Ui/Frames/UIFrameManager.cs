/*
 * Lets a main and a side frame share the canvas and answers whether a transform or a screen point
 * belongs to a frame. Initialize supplies the canvas root that the widths are measured against.
 * Between Enable and Disable, drags on the side frame's edge arrive as resize requests, while
 * EndFrame fits an active side frame again when the canvas changes size. Both ways end in
 * ResizeSideFrame, which moves the border between the two.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// Divides the display into frames. Every question is answered with the main one: nothing opens the side frame yet.
/// </summary>
[Serializable]
public class UIFrameManager
{
    [Stored(Optional = true)] UIFrameComponent? _overlayFrame;
    [Stored(Optional = true)] UIFrameComponent _mainFrame = null!;
    [Stored(Optional = true)] UIFrameComponent _sideFrame = null!;
    [Stored(Optional = true)] UIFrameResizeHandler? _sideFrameResizer;

    [AllowNull] RectTransform _canvasRoot;
    Vector2 _lastResolution;

    public void Initialize(RectTransform? canvasRoot)
    {
        _canvasRoot = canvasRoot;
        SetActive(_mainFrame, true);
        SetActive(_overlayFrame, true);
        SetActive(_sideFrame, false);

        static void SetActive(UIFrameComponent? frame, bool active)
        {
            if (frame != null)
                frame.SceneObject.SetActive(active);
        }
    }

    public void Enable()
    {
        if (_sideFrameResizer != null)
            _sideFrameResizer.ResizeRequested += OnSideFrameResizeRequested;
    }

    public void Disable()
    {
        if (_sideFrameResizer != null)
            _sideFrameResizer.ResizeRequested -= OnSideFrameResizeRequested;
    }

    public void EndFrame()
    {
        if (_canvasRoot == null)
            return;

        var size = _canvasRoot.Size;
        // The distance is squared, so a change of less than 0.00001 units counts as none.
        if (_sideFrame != null && _sideFrame.SceneObject.ActiveInHierarchy && Vector2.DistanceSquared(size, _lastResolution) >= 1e-10f)
            SanitizeSideFrameWidth();
        _lastResolution = size;
    }

    public UIFrameComponent GetFrame(UIFrame frame) => _mainFrame;

    public bool IsInFrame(Transform transform, UIFrame frame)
    {
        // Starts with the transform itself, so the main frame lies within itself; a null transform
        // gives false.
        for (var at = transform; at != null; at = at.Parent)
            if (at == _mainFrame.Transform)
                return true;
        return false;
    }

    public UIFrameComponent? GetContainerFrame(Transform transform) => IsInFrame(transform, UIFrame.Main) ? _mainFrame : null;

    /// <summary>What lies there counts more than the frame's borders.</summary>
    public bool IsScreenPositionOverFrame(Vector2 screenPosition, UIFrame uiFrame) =>
        HitAt(screenPosition) is { } hit
            ? IsInFrame(hit.Object.Transform, uiFrame)
            : GetFrame(uiFrame).Viewport.Contains(screenPosition / Screen.Size);

    public static bool IsPointerOverUiElementInFrame(Vector2 pointerPosition, UIFrame uiFrame) =>
        HitAt(pointerPosition) is { } hit && ScreenManager.IsInFrame(hit.Object.Transform, uiFrame);

    static UiHit? HitAt(Vector2 screenPosition) => EventSystem.Current != null ? EventSystem.Current.Raycast(screenPosition) : null;

    public void UpdateControllerFrame(CanvasController controller, UIFrame frame)
    {
        if (controller.Transform.Parent == _mainFrame.CachedRect)
            return;

        controller.Transform.SetParent(_mainFrame.CachedRect, false);
        ScreenManager.ResetRect(controller.UiTransform!);
        // A controller meant for the side frame also moves into the main one, but without
        // overriding the sorting.
        controller.CachedCanvas.OverrideSorting = frame != UIFrame.Side;
    }

    /// <summary>
    /// Both minimum widths have to fit: with 250 each, the canvas must be at least 500 wide.
    /// </summary>
    public bool IsSideFrameAllowed() => _sideFrame.MinWidth <= _canvasRoot.GetWidth() - _mainFrame.MinWidth;

    public float GetMaxSideFrameWidth() => Math.Min(_canvasRoot.GetWidth() - _mainFrame.MinWidth, _sideFrame.PreferredWidth);

    public void ShowSideFrame()
    {
    }

    public void HideSideFrame()
    {
    }

    public void ResizeSideFrame(float desiredWidth)
    {
        // The minimum is applied last and wins over the maximum: with minimums of 250 on a canvas
        // 400 wide, the maximum is 150, yet the width becomes 250.
        var width = Math.Max(_sideFrame.MinWidth, Math.Min(desiredWidth, GetMaxSideFrameWidth()));
        // One share serves both anchors, so the side frame's right one and the main frame's left
        // one meet: 480 of 1920 puts them at 0.25.
        var share = width / _canvasRoot.GetWidth();
        _sideFrame.CachedRect.AnchorMax = _sideFrame.CachedRect.AnchorMax with { X = share };
        _mainFrame.CachedRect.AnchorMin = _mainFrame.CachedRect.AnchorMin with { X = share };
    }

    public void SanitizeSideFrameWidth() => ResizeSideFrame(_sideFrame.CachedRect.GetWidth());

    void OnSideFrameResizeRequested(Vector2 desiredSize) => ResizeSideFrame(desiredSize.X);
}
