/*
 * Reads the zoom action late in each frame, reports its scaled value while it isn't close to 0,
 * and reports the end once in the first frame after that.
 */
using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Tutorial;

namespace Vantro.Client.CameraController;

/// <summary>The wheel of the mouse as a movement of two fingers.</summary>
public class MouseScrollAsPinchRecognizer : Behaviour
{
    [Stored(Optional = true)] InputAction? _zoomAction;
    [Stored] float _scrollMultiplier = 1;

    bool _wasScrolling;

    public event Action<float>? GestureRecognizedEvent;
    public event Action? GestureCompleteEvent;

    public float ScrollMultiplier { get => _scrollMultiplier; set => _scrollMultiplier = value; }

    static bool IsBlocked => !TutorialManager.IsSceneInputAllowed || Gestures.IsBlocked || DialogueSystem.IsDialogueActive()
        || !ScreenManager.GetUiFrameViewport(UIFrame.Main).Contains(Mouse.Position / Screen.Size);

    protected override void OnEnabled() => _zoomAction?.Enable();

    protected override void OnLateUpdate()
    {
        // Blocked input counts as 0, so a scroll that becomes blocked on its way still ends with
        // GestureCompleteEvent.
        var value = _zoomAction == null || IsBlocked ? 0 : _zoomAction.Value;
        var isScrolling = !Vectors.AreClose(value, 0);
        if (isScrolling)
            GestureRecognizedEvent?.Invoke(_scrollMultiplier * value);
        else if (_wasScrolling)
            GestureCompleteEvent?.Invoke();
        // Stored after the comparison above, which needs the state of the frame before to tell an
        // end from mere rest.
        _wasScrolling = isScrolling;
    }
}
