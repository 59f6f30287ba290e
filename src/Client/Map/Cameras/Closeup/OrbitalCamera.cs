using System;
using System.ComponentModel.DataAnnotations;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>
/// Lets the player turn a close-up view with one finger. The view coasts on, gives way softly beyond its <see cref="CameraConstraints"/> and springs
/// back, and can glide to where it began.
/// </summary>
public class OrbitalCamera : Behaviour
{
    /// <summary>Seconds. Speeds are degrees in a step of this length, however long a frame is.</summary>
    const float StepTime = 1f / 30;
    const float MinimumPan = 0.5f;

    /// <summary>What is looked at. Without it the view can't be turned.</summary>
    [Stored(Optional = true)] public Transform? Target;

    /// <summary>The course of the glide back, and how many of them fit into a second.</summary>
    [Stored] Curve _lerpCurve = Curve.EaseInOut(0, 0, 1, 1);
    [Stored, Range(0.1, 5), TweakRange("Map")] float _lerpSpeed = 1;

    [Stored] public bool InvertAxisY;
    [Stored] public float XSpeed = 1;
    [Stored] public float YSpeed = 1;
    [Stored] public bool InteractionAllowed = true;

    /// <summary>What a step leaves of the speed; the hard ones count once, when the view comes back from beyond its limits.</summary>
    [Stored] public float DampeningX = 0.9f;
    [Stored] public float DampeningY = 0.9f;
    [Stored] public float HardXDampening = 0.1f;
    [Stored] public float HardYDampening = 0.1f;

    /// <summary>What is left of the speed at each share of the way beyond a limit.</summary>
    [Stored] public Curve DampeningCurve = Curve.Line(0, 1, 1, 0);

    /// <summary>How strongly the view is drawn back there.</summary>
    [Stored] Curve _reboundCurve = Curve.Line(0, 0, 1, 1);
    [Stored] public float ReboundSpeed = 2;
    [Stored] public int InputAndReboundHistorySize = 5;
    [Stored] public float MinVelocity = 0.08f;

    readonly PanRecognizer _pan = new(MinimumPan) { MinTouches = 1, MaxTouches = 1 };
    Axis Yaw => field ??= new Axis(InputAndReboundHistorySize);
    Axis Pitch => field ??= new Axis(InputAndReboundHistorySize);
    CameraConstraints? _cameraConstraints;
    (Vector3 Position, Quaternion Rotation) _initial;
    (Vector3 Position, Quaternion Rotation) _glideStart;
    bool _lerpingBack;
    bool _isPanned;
    float _time;

    public void LerpBackToOriginalPosition() => (_glideStart, _time, _lerpingBack) = ((Transform.Position, Transform.Rotation), 0, true);

    public void UpdateCameraConstraints(CameraConstraints constraints) => _cameraConstraints = constraints;

    protected override void OnCreated()
    {
        _cameraConstraints = GetComponent<CameraConstraints>();
        _pan.AddValidator(RaycastTouchValidator.RayCastBlockersNotValid);
        _pan.Recognized += OnPan;
    }

    protected override void OnStarted()
    {
        _initial = (Transform.Position, Transform.Rotation);
        Gestures.Add(_pan);
    }

    protected override void OnDestroyed() => Gestures.Remove(_pan);

    protected override void OnLateUpdate()
    {
        if (Target == null)
            return;
        if (_lerpingBack)
            GlideBack();
        if (!InteractionAllowed || Clock.Delta <= 0)
            return;

        // A finger that rests doesn't turn the view on.
        if (!_isPanned)
        {
            Pitch.Feed(0);
            Yaw.Feed(0);
        }

        _isPanned = false;

        var steps = Clock.Delta / StepTime;
        if (_cameraConstraints != null)
        {
            var limits = _cameraConstraints!;
            var angles = Turns.ToDegrees(Transform.Rotation);
            if (limits.RestrictY)
                Limit(Pitch, angles.X, limits.MinLimitY, limits.MaxLimitY, limits.LimitOffsetY, steps);
            if (limits.RestrictX)
                Limit(Yaw, angles.Y, limits.MinLimitX, limits.MaxLimitX, limits.LimitOffsetX, steps);
        }

        Transform.Rotation = Turns.FromDegrees(new Vector3(0, Yaw.Velocity * steps, 0)) * Transform.Rotation * Turns.FromDegrees(new Vector3(Pitch.Velocity * steps, 0, 0));
        Yaw.Dampen(DampeningX, HardXDampening, MinVelocity, steps);
        Pitch.Dampen(DampeningY, HardYDampening, MinVelocity, steps);
    }

    void GlideBack()
    {
        _time = Math.Clamp(_time + Clock.Delta * _lerpSpeed, 0, 1);
        var share = _lerpCurve.At(_time);
        Transform.Position = Vector3.Lerp(_glideStart.Position, _initial.Position, Math.Clamp(share, 0, 1));
        Transform.Rotation = Quaternion.Slerp(_glideStart.Rotation, _initial.Rotation, share);
        _lerpingBack = _time < 1;
    }

    void OnPan(PanRecognizer pan)
    {
        if (!IsActiveAndEnabled || !InteractionAllowed || Clock.Delta <= 0)
            return;

        _isPanned = true;
        var way = pan.Translation / Gestures.Scale * StepTime / Clock.Delta;
        Pitch.Feed(way.Y * (InvertAxisY ? -YSpeed : YSpeed));
        Yaw.Feed(way.X * XSpeed);
    }

    /// <param name="soft">How far beyond its limits the view can be drawn.</param>
    void Limit(Axis axis, float angle, float min, float max, float soft, float steps)
    {
        if (min >= 0 && angle < 0)
            angle += 360;
        if (min == max)
        {
            axis.Velocity = (max - angle) / steps;
            return;
        }

        var next = angle + axis.Velocity * steps;
        if (next > max)
            axis.Velocity = HoldBack(axis, angle - max, axis.Velocity, -1, soft, steps);
        else if (next < min)
            axis.Velocity = -HoldBack(axis, min - angle, -axis.Velocity, 1, soft, steps);
        else
            axis.ReturnInside();
    }

    /// <param name="beyond">Degrees beyond the limit; below 0 while the view is still inside.</param>
    /// <param name="velocity">Above 0 when it leads farther out.</param>
    /// <param name="back">The sign of the way back.</param>
    /// <returns>The new speed, with the same sign as the one given.</returns>
    float HoldBack(Axis axis, float beyond, float velocity, int back, float soft, float steps)
    {
        var share = soft > 0 ? Math.Clamp(beyond / soft, 0, 1) : 1;
        var pull = axis.GoOutside(back, velocity > 0 ? 0 : ReboundSpeed * _reboundCurve.At(share));
        if (velocity > 0)
            velocity *= DampeningCurve.At(share);
        if (!axis.IsDrawnOut)
            velocity -= pull;

        var next = beyond + velocity * steps;
        if (next >= MinVelocity)
            return next > soft ? (soft - beyond) / steps : velocity;

        axis.StopHere();
        return -beyond / steps;
    }

    /// <summary>One of the two directions in which the view turns.</summary>
    sealed class Axis(int historySize)
    {
        readonly float[] _input = new float[historySize];
        readonly float[] _rebound = new float[historySize];
        int _inputAt;
        int _reboundAt;
        float _inputVelocity;
        int _desiredDirection;
        bool _isOverLimit;
        bool _dampensHard;
        bool _stops;

        public float Velocity { get; set; }

        /// <summary>The player draws the view farther beyond its limit.</summary>
        public bool IsDrawnOut => MathF.Sign(_inputVelocity) == -_desiredDirection && _desiredDirection != 0;

        public void Feed(float sample)
        {
            _inputVelocity = Average(_input, ref _inputAt, sample);
            if (!Vectors.AreClose(_inputVelocity, 0))
                Velocity = _inputVelocity;
        }

        /// <summary>Stops the camera when it has gone the way of this frame.</summary>
        public void StopHere() => _stops = true;

        /// <returns>How fast the view is drawn back.</returns>
        public float GoOutside(int desiredDirection, float rebound)
        {
            (_desiredDirection, _isOverLimit) = (desiredDirection, true);
            return Average(_rebound, ref _reboundAt, rebound);
        }

        public void ReturnInside()
        {
            Average(_rebound, ref _reboundAt, 0);
            if (_isOverLimit && MathF.Sign(_inputVelocity) != _desiredDirection)
                (_isOverLimit, _dampensHard) = (false, true);
        }

        public void Dampen(float normal, float hard, float minVelocity, float steps)
        {
            Velocity = _stops || MathF.Abs(Velocity) <= minVelocity ? 0 : Velocity * (_dampensHard ? hard : MathF.Pow(normal, steps));
            _dampensHard &= Velocity == 0;
            _stops = false;
        }

        static float Average(float[] history, ref int at, float sample)
        {
            history[at] = sample;
            at = (at + 1) % history.Length;
            return history.Average();
        }
    }
}
