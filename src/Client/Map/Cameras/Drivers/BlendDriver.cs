/*
 * A pinch becomes a pending change of the blend ratio, which waits in one field until
 * BlendRatioDelta is read. OnCreated ties the recognizer's events to the handlers, enabling
 * registers with the frame provider, and AddReconizer separately lets gestures in. Disabling
 * leaves the recognizer listening, so both handlers check for themselves whether they may act.
 */
using System;

namespace Vantro.Client.CameraController;

/// <summary>Two fingers lead from one view to another.</summary>
public class BlendDriver : Behaviour
{
    [Stored(Optional = true)] BlendFrameProvider? _frameProvider;
    [Stored] bool _interactable = true;
    [Stored] float _multiplier = 1;

    readonly PinchRecognizer _pinchRecognizer = new();
    float _blendRatioDelta;
    bool _touchPresent;

    public event Action? DidStartDragEvent;
    public event Action? DidCompleteDragEvent;

    public bool Controlled => _touchPresent;

    public bool Interactable
    {
        get => _interactable;
        set
        {
            // Each assignment, even of the same value, drops the pending change and ends
            // Controlled without raising the completion event.
            _blendRatioDelta = 0;
            _interactable = value;
            _touchPresent = false;
        }
    }

    /// <summary>Handed out once.</summary>
    public float BlendRatioDelta
    {
        get
        {
            var taken = _blendRatioDelta;
            _blendRatioDelta = 0;
            return taken;
        }
    }

    public void AddReconizer()
    {
        if (_frameProvider == null)
            Enabled = false;
        else
            Gestures.Add(_pinchRecognizer);
    }

    public void RemoveReconizer() => Gestures.Remove(_pinchRecognizer);

    protected override void OnCreated()
    {
        if (_frameProvider == null)
            _frameProvider = GetComponent<BlendFrameProvider>();

        _pinchRecognizer.AddValidator(RaycastTouchValidator.IsFTUERaycastValid);
        _pinchRecognizer.Recognized += pinch => OnPinch(pinch.ScaleDelta);
        _pinchRecognizer.Completed += OnPinchCompleted;
    }

    protected override void OnEnabled()
    {
        if (_frameProvider != null)
            _frameProvider.RegisterDriver(this);
    }

    protected override void OnDisabled()
    {
        // OnPinchCompleted does nothing once the component is inactive, so without this Controlled
        // could stay true.
        _touchPresent = false;
        if (_frameProvider != null)
            _frameProvider.ReleaseDriver(this);
    }

    protected override void OnDestroyed() => RemoveReconizer();

    void OnPinch(float delta)
    {
        if (!IsActiveAndEnabled || !_interactable)
            return;

        _touchPresent = true;
        // Replaces what hasn't been taken yet instead of adding to it. With a multiplier of 2, a
        // delta of 3 gives 2 * 3 / 30 = 0.2.
        _blendRatioDelta = _multiplier * delta * FrameProviderDriver.StepTime;
        // Raised at each accepted report of the recognizer, without asking whether a touch is
        // already present, so listeners must bear repeats.
        DidStartDragEvent?.Raise();
    }

    void OnPinchCompleted(PinchRecognizer pinch)
    {
        if (!IsActiveAndEnabled || !_interactable)
            return;

        _blendRatioDelta = 0;
        _touchPresent = false;
        DidCompleteDragEvent?.Raise();
    }
}
