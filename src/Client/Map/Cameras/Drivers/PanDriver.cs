/*
 * Drags become movements in a plane, kept in _delta until PositionDelta is read. Fingers that land
 * stop an earlier glide and empty the history; accepted movements then fill _delta and a ring of
 * the last three. The end of a drag clears the drag's state but keeps that ring, from which Glide
 * takes its pace and goes on filling _delta frame by frame. Registering with the frame provider
 * and listening to gestures are separate steps, as OnEnabled and AddReconizer show.
 */
using System;
using System.Collections;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Drags move the middle of an orbit in a plane, which glides on when it is let go.</summary>
public class PanDriver : FrameProviderDriver
{
    const float MinimumPan = 0.5f;
    const int LastTouchCount = 3;

    [Stored] PanPlane _plane;

    /// <summary>The factor for the way across, in the plane <see cref="PanPlane.XY"/> only.</summary>
    [Stored] float _multiplier = 1;
    [Stored] int _panTouches = 1;
    [Stored] bool _ignoreClicksOnUI;
    [Stored] PanningInertiaSettings _inertiaSettings;
    [Stored] UIFrame _viewportFrame = UIFrame.Main;

    /// <summary>The last movements, from which the view takes its pace when it is let go.</summary>
    readonly Vector3[] _lastTouches = new Vector3[LastTouchCount];

    PanRecognizer PanRecognizer => field ??= new PanRecognizer(MinimumPan) { MinTouches = _panTouches, MaxTouches = _panTouches };
    Vector3 _delta;
    Routine? _inertia;
    int _lastRecord;
    bool _panStartSend;
    bool _isCurrentPanIgnored;

    public enum PanPlane
    {
        XY,
        XZ,
        YZ,
    }

    /// <summary>Whether anything may be moved by drags now.</summary>
    public static new bool Enabled { get; set; } = true;

    /// <summary>What is to be moved in this frame; handed out once.</summary>
    public Vector3 PositionDelta
    {
        get
        {
            var taken = _delta;
            _delta = Vector3.Zero;
            return taken;
        }
    }

    public override bool Interactable
    {
        get => _interactable;
        set
        {
            _interactable = value;
            _delta = Vector3.Zero;
            if (!value)
                EndDrag();
        }
    }

    public bool IgnoreClicksOnUi { get => _ignoreClicksOnUI; set => _ignoreClicksOnUI = value; }

    public static float GetAverage(float[] list) => list.Average();

    public bool IsPanEnabled() => TutorialManager.IsSceneInputAllowed && !DialogueSystem.IsDialogueActive();

    public override void AddReconizer()
    {
        if (_frameProvider == null)
            base.Enabled = false;
        else
            Gestures.Add(PanRecognizer);
    }

    public override void RemoveRecognizer() => Gestures.Remove(PanRecognizer);

    protected override void OnCreated()
    {
        base.OnCreated();
        PanRecognizer.AddValidator(RaycastTouchValidator.IsFTUERaycastValid);
        PanRecognizer.FingersDown += OnFingersDown;
        PanRecognizer.Recognized += OnPan;
        PanRecognizer.Completed += OnPanCompleted;
    }

    protected override void OnEnabled()
    {
        if (_frameProvider != null)
            _frameProvider.RegisterDriver(this, OrbitControlParameter.TargetOffset);
    }

    protected override void OnDisabled()
    {
        EndDrag();
        if (_frameProvider != null)
            _frameProvider.ReleaseDriver(this, OrbitControlParameter.TargetOffset);
    }

    protected override void OnDestroyed() => RemoveRecognizer();

    void OnFingersDown(PanRecognizer pan)
    {
        // A glide still running would go on writing _delta and _touchActive against the new drag.
        StopRoutine(_inertia);
        _touchActive = true;
        _isCurrentPanIgnored = !ScreenManager.IsScreenPositionOverUiFrame(pan.Position, _viewportFrame);
        _delta = Vector3.Zero;
        // Keeps the pace of an earlier drag out of the next glide.
        Array.Clear(_lastTouches);
    }

    void OnPan(PanRecognizer pan)
    {
        // Asks _panStartSend whether the drag has begun, since _touchActive is already true from
        // the moment the fingers land.
        if (!IsActiveAndEnabled || !Interactable || !Enabled || _isCurrentPanIgnored
            || _ignoreClicksOnUI && !_panStartSend && !RaycastTouchValidator.RayCastBlockersNotValid(pan.StartPosition))
            return;

        if (_plane != PanPlane.YZ)
        {
            // With a multiplier of 1.5, a translation of (4, 2) gives (6, 2, 0) in XY and (4, 0,
            // 2) in XZ, where the way up becomes depth.
            _delta = _plane == PanPlane.XY
                ? new Vector3(pan.Translation.X * _multiplier, pan.Translation.Y, 0)
                : new Vector3(pan.Translation.X, 0, pan.Translation.Y);
            _lastTouches[_lastRecord] = _delta;
        }

        _lastRecord = (_lastRecord + 1) % LastTouchCount;
        if (_panStartSend)
            return;

        // Lets the start event out once a drag and records that this driver has set the shared
        // IsPanning.
        _panStartSend = true;
        Gestures.IsPanning = true;
        TriggerDidStartDragEvent();
    }

    void OnPanCompleted(PanRecognizer pan)
    {
        if (!IsActiveAndEnabled || !Interactable)
            return;

        EndDrag();
        TriggerDidCompleteDragEvent();
        StopRoutine(_inertia);
        // Must follow EndDrag, which would otherwise clear the _touchActive and _delta that the
        // glide sets.
        _inertia = StartRoutine(Glide(_inertiaSettings));
    }

    void EndDrag()
    {
        // IsPanning is shared, so it is reset only if this driver's own drag has set it.
        if (_panStartSend)
            Gestures.IsPanning = false;
        _touchActive = _panStartSend = _isCurrentPanIgnored = false;
        _delta = Vector3.Zero;
    }

    /// <summary>While it is fast this counts as a drag, so that soft limits give way; then they may pull the view back.</summary>
    IEnumerator Glide(PanningInertiaSettings settings)
    {
        // Slots without a movement count as zero: a single movement of 9 gives a pace of 3, so a
        // very short drag glides less.
        var pace = (_lastTouches[0] + _lastTouches[1] + _lastTouches[2]) / LastTouchCount;
        var isFast = true;
        while (true)
        {
            // Once slow, it stays slow. Both settings are compared with the square of the pace:
            // with 4 and 1, a pace of 1.5 (2.25) no longer counts as a drag but glides on, and a
            // pace of 1 ends it.
            isFast = isFast && pace.LengthSquared() > settings.CornerBounceStartThreashold;
            _touchActive = isFast;
            if (pace.LengthSquared() <= settings.FullStopValue)
                yield break;

            pace = settings.Dampening.SmoothPosition(pace, Vector3.Zero, Clock.Delta);
            // Replaces the step of the frame before, so steps that nobody has taken don't pile up.
            _delta = pace;
            yield return null;
        }
    }
}
