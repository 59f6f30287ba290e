#nullable enable
using System;
using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Input;

namespace Vantro.Client.CameraController;

/// <summary>One finger turns a view around. It goes on a little, slows down beyond its limits and comes back to them.</summary>
public class OrbitalCamera : Behaviour
{
    const float MinimumPan = 0.5f;

    /// <summary>Without one the view stands still.</summary>
    [Stored(Optional = true)] public Transform? Target;
    [Stored] Curve _lerpCurve = new(Ease.Linear);
    [Stored] float _lerpSpeed = 1;
    [Stored] public bool InvertAxisY;
    [Stored] public float XSpeed = 1;
    [Stored] public float YSpeed = 1;
    [Stored] public bool InteractionAllowed = true;

    // What is left of the speed after a frame.
    [Stored] public float DampeningX = 0.9f;
    [Stored] public float DampeningY = 0.9f;
    [Stored] public float HardXDampening = 0.1f;
    [Stored] public float HardYDampening = 0.1f;

    /// <summary>The same beyond the limits, from their edge to the end of the soft zone.</summary>
    [Stored] Curve DampeningCurve = Curve.Line(0, 1, 1, 0);
    [Stored] Curve _reboundCurve = new(Ease.Linear);
    [Stored] public float ReboundSpeed = 2;
    [Stored] public int InputAndReboundHistorySize = 5;
    [Stored] public float MinVelocity = 0.08f;

    PanRecognizer _pan = null!;
    Axis _yaw = null!;
    Axis _pitch = null!;
    CameraConstraints? _cameraConstraints;
    (Vector3 Position, Quaternion Rotation) _initial;
    (Vector3 Position, Quaternion Rotation) _glideStart;
    bool _lerpingBack;
    bool _panOngoing;
    float _time;

    /// <summary>Glides back to where the view began.</summary>
    public void LerpBackToOriginalPosition()
    {
        _glideStart = (Transform.Position, Transform.Rotation);
        (_lerpingBack, _time) = (true, 0);
    }

    public void UpdateCameraConstraints(CameraConstraints constraints) => _cameraConstraints = constraints;

    protected override void OnStarted()
    {
        _pan = new PanRecognizer(MinimumPan) { MaxTouches = 1 };
        _pan.Recognized += OnPan;
        _pan.Completed += OnPanCompleted;
        Gestures.Add(_pan);
        _yaw = new Axis(this);
        _pitch = new Axis(this);
        if (_cameraConstraints == null)
            _cameraConstraints = GetComponent<CameraConstraints>();
        _initial = (Transform.Position, Transform.Rotation);
    }

    protected override void OnDestroyed()
    {
        if (_pan != null)
            Gestures.Remove(_pan);
    }

    protected override void OnLateUpdate()
    {
        if (Target == null)
            return;

        if (_lerpingBack)
            GlideBack();
        if (!InteractionAllowed)
            return;

        if (!_panOngoing)
            Feed(0, 0);

        _yaw.TakeInput();
        _pitch.TakeInput();
        var angles = Turns.ToDegrees(Transform.Rotation);
        if (_cameraConstraints != null && _cameraConstraints.RestrictY)
            _pitch.Restrict(angles.X, _cameraConstraints.MinLimitY, _cameraConstraints.MaxLimitY, _cameraConstraints.LimitOffsetY);
        if (_cameraConstraints != null && _cameraConstraints.RestrictX)
            _yaw.Restrict(angles.Y, _cameraConstraints.MinLimitX, _cameraConstraints.MaxLimitX, _cameraConstraints.LimitOffsetX);

        Transform.Rotation = Turns.FromDegrees(new Vector3(0, _yaw.Velocity, 0)) * Transform.Rotation * Turns.FromDegrees(new Vector3(_pitch.Velocity, 0, 0));
        _yaw.Slow(DampeningX, HardXDampening);
        _pitch.Slow(DampeningY, HardYDampening);
    }

    void GlideBack()
    {
        _time = Math.Clamp(_time + Clock.Delta * _lerpSpeed, 0, 1);
        var share = _lerpCurve.At(_time);
        Transform.Position = Vector3.Lerp(_glideStart.Position, _initial.Position, Math.Clamp(share, 0, 1));
        Transform.Rotation = Quaternion.Slerp(_glideStart.Rotation, _initial.Rotation, share);
        if (_time >= 1)
            (_lerpingBack, _time) = (false, 0);
    }

    void OnPan(PanRecognizer pan)
    {
        if (!IsActiveAndEnabled || !InteractionAllowed)
            return;

        _panOngoing = true;
        Feed(pan.Translation.Y * (InvertAxisY ? -YSpeed : YSpeed), pan.Translation.X * XSpeed);
    }

    void OnPanCompleted(PanRecognizer pan) => _panOngoing = false;

    void Feed(float pitch, float yaw)
    {
        _pitch.Input.Add(pitch);
        _yaw.Input.Add(yaw);
    }

    /// <summary>The mean of the last few numbers.</summary>
    sealed class History(int size)
    {
        readonly float[] _values = new float[Math.Max(1, size)];
        int _next;

        public float Mean { get; private set; }

        public void Add(float value)
        {
            _values[_next] = value;
            _next = (_next + 1) % _values.Length;
            Mean = 0;
            foreach (var v in _values)
                Mean += v / _values.Length;
        }
    }

    /// <summary>One way to turn. Speeds are degrees a frame.</summary>
    sealed class Axis(OrbitalCamera camera)
    {
        readonly History _rebound = new(camera.InputAndReboundHistorySize);
        bool _isOverLimit;
        bool _slowsHard;

        public History Input { get; } = new(camera.InputAndReboundHistorySize);
        public float Velocity { get; private set; }

        public void TakeInput()
        {
            if (!Vectors.AreClose(Input.Mean, 0))
                Velocity = Input.Mean;
        }

        public void Restrict(float angle, float min, float max, float soft)
        {
            if (min >= 0 && angle < 0)
                angle += 360;

            var next = angle + Velocity;
            if (min == max)
                Velocity = max - angle;
            else if (next > max)
                GiveWay(-1, angle - max, soft);
            else if (next < min)
                GiveWay(1, min - angle, soft);
            else
            {
                _rebound.Add(0);
                // Back within the limits by itself it shall not swing through.
                _slowsHard |= _isOverLimit;
                _isOverLimit = false;
            }
        }

        public void Slow(float dampening, float hardDampening)
        {
            Velocity = MathF.Abs(Velocity) <= camera.MinVelocity ? 0 : Velocity * (_slowsHard ? hardDampening : dampening);
            _slowsHard = false;
        }

        /// <param name="back">The way back to the limits, 1 or -1.</param>
        /// <param name="beyond">Degrees past the limit; negative while it is only about to be passed.</param>
        void GiveWay(int back, float beyond, float soft)
        {
            var depth = soft > 0 ? Math.Clamp(beyond / soft, 0, 1) : 1;
            if (MathF.Sign(Velocity) == -back)
            {
                Velocity *= camera.DampeningCurve.At(depth);
                _rebound.Add(0);
            }
            else
                _rebound.Add(back * camera.ReboundSpeed * camera._reboundCurve.At(depth));

            var input = MathF.Sign(Input.Mean);
            if (input == 0 || input == back)
                Velocity += _rebound.Mean;

            // How far beyond the limit this frame would end.
            var end = beyond - back * Velocity;
            if (end > soft)
                Velocity = back * (beyond - soft);
            else if (end < camera.MinVelocity)
                Velocity = back * beyond;
            _isOverLimit = true;
        }
    }
}
