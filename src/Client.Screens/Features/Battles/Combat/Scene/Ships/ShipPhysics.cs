using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Hangs a ship on four springs at its corners, so that a hit makes it sway. What carries the ship carries the springs too.</summary>
public class ShipPhysics : Behaviour
{
    /// <summary>Seconds. A longer step would make a stiff spring throw the ship away.</summary>
    const float LongestStep = 1 / 30f;

    static readonly Vector3 BoxWithoutCollider = new(100, 1, 100);

    readonly Vector3[] _corners = new Vector3[4];
    readonly Vector3[] _rest = new Vector3[4];
    ShipPhysicsSettings? _settings;

    /// <summary>How hard it is to turn around each of the ship's own axes.</summary>
    Vector3 _inertia;

    // In the frame of what carries the ship, as all that follows.
    Vector3 _velocity;
    Vector3 _spin;

    public void SetupPhysics(ShipPhysicsSettings settings)
    {
        _settings = settings;
        var half = (GetComponent<BoxCollider>() is { } box ? box.Bounds.Size : BoxWithoutCollider) / 2;
        var squares = half * half;
        _inertia = new Vector3(squares.Y + squares.Z, squares.X + squares.Z, squares.X + squares.Y) * (settings.ShipMass / 3);
        for (var i = 0; i < _corners.Length; i++)
        {
            _corners[i] = new Vector3(i % 2 == 0 ? half.X : -half.X, 0, i < 2 ? half.Z : -half.Z);
            _rest[i] = Transform.LocalPosition + Vector3.Transform(_corners[i], Transform.LocalRotation);
        }
    }

    public void SetupPhysics(float shipMass, float springDamping, float springStrength, float drag, float angularDrag) => SetupPhysics(new ShipPhysicsSettings
    {
        ShipMass = shipMass, SpringDamping = springDamping, SpringStrength = springStrength, Drag = drag, AngularDrag = angularDrag
    });

    /// <summary>Pushes the ship where it was hit.</summary>
    public void ApplyForce(Vector3 worldForce, Vector3 worldImpactPosition)
    {
        if (_settings == null)
            return;
        var toCarrier = Transform.Parent == null ? Quaternion.Identity : Quaternion.Inverse(Transform.Parent.Rotation);
        var (force, arm) = (Vector3.Transform(worldForce, toCarrier), Vector3.Transform(worldImpactPosition - Transform.Position, toCarrier));
        _velocity += force / _settings.ShipMass;
        _spin += SpinOf(Vector3.Cross(arm, force));
    }

    public void RemovePhysics() => (_settings, _velocity, _spin) = (null, Vector3.Zero, Vector3.Zero);

    protected override void OnUpdate()
    {
        for (var left = Clock.Delta; _settings != null && left > 0; left -= LongestStep)
            Step(_settings, Math.Min(left, LongestStep));
    }

    void Step(ShipPhysicsSettings settings, float seconds)
    {
        var (force, torque) = (Vector3.Zero, Vector3.Zero);
        for (var i = 0; i < _corners.Length; i++)
        {
            var arm = Vector3.Transform(_corners[i], Transform.LocalRotation);
            var pull = (_rest[i] - Transform.LocalPosition - arm) * settings.SpringStrength - (_velocity + Vector3.Cross(_spin, arm)) * settings.SpringDamping;
            (force, torque) = (force + pull, torque + Vector3.Cross(arm, pull));
        }

        _velocity = (_velocity + force * (seconds / settings.ShipMass)) / (1 + settings.Drag * seconds);
        _spin = (_spin + SpinOf(torque) * seconds) / (1 + settings.AngularDrag * seconds);
        Transform.LocalPosition += _velocity * seconds;
        if (_spin.Length() is > 1e-6f and var rate)
            Transform.LocalRotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(_spin / rate, rate * seconds) * Transform.LocalRotation);
    }

    /// <summary>How fast a twist turns the ship: it rolls more easily than it pitches.</summary>
    Vector3 SpinOf(Vector3 twist) => Vector3.Transform(Vector3.Transform(twist, Quaternion.Inverse(Transform.LocalRotation)) / _inertia, Transform.LocalRotation);
}
