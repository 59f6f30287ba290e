using System.Numerics;
using Vantro.Engine;

namespace Vantro.Orvex.Combat;

/// <summary>Hangs a ship on four springs at its corners, so that a hit makes it sway.</summary>
public class ShipPhysics : Behaviour
{
    static readonly Vector3 BoxWithoutModel = new(50, 0.5f, 50);

    readonly Vector3[] _anchors = new Vector3[4];
    readonly Vector3[] _rest = new Vector3[4];
    ShipPhysicsSettings _settings;
    float _inertia;
    Vector3 _velocity;
    Vector3 _spin;

    public void SetupPhysics(ShipPhysicsSettings settings)
    {
        _settings = settings;
        var half = Vector3.Zero;
        foreach (var renderer in GetComponentsInChildren<Renderer>())
            half = Vector3.Max(half, renderer.Bounds.Size / 2);
        half = half == Vector3.Zero ? BoxWithoutModel : half;
        _inertia = settings.ShipMass * (half.X * half.X + half.Z * half.Z) / 3;
        for (var i = 0; i < _anchors.Length; i++)
        {
            _anchors[i] = new Vector3(i % 2 == 0 ? half.X : -half.X, 0, i < 2 ? half.Z : -half.Z);
            _rest[i] = At(_anchors[i]);
        }
    }

    public void SetupPhysics(float shipMass, float springDamping, float springStrength, float drag, float angularDrag) => SetupPhysics(new ShipPhysicsSettings
    {
        ShipMass = shipMass, SpringDamping = springDamping, SpringStrength = springStrength, Drag = drag, AngularDrag = angularDrag
    });

    /// <summary>An impulse.</summary>
    public void ApplyForce(Vector3 worldForce, Vector3 worldImpactPosition)
    {
        if (_settings == null)
            return;
        _velocity += worldForce / _settings.ShipMass;
        _spin += Vector3.Cross(worldImpactPosition - Transform.Position, worldForce) / _inertia;
    }

    public void RemovePhysics() => (_settings, _velocity, _spin) = (null, Vector3.Zero, Vector3.Zero);

    protected override void OnUpdate()
    {
        if (_settings == null)
            return;

        var seconds = Clock.Delta;
        for (var i = 0; i < _anchors.Length; i++)
        {
            var place = At(_anchors[i]);
            var arm = place - Transform.Position;
            var force = (_rest[i] - place) * _settings.SpringStrength - (_velocity + Vector3.Cross(_spin, arm)) * _settings.SpringDamping;
            _velocity += force * (seconds / _settings.ShipMass);
            _spin += Vector3.Cross(arm, force) * (seconds / _inertia);
        }

        _velocity /= 1 + _settings.Drag * seconds;
        _spin /= 1 + _settings.AngularDrag * seconds;
        Transform.Position += _velocity * seconds;
        if (_spin.Length() is > 1e-6f and var rate)
            Transform.Rotation = Quaternion.CreateFromAxisAngle(_spin / rate, rate * seconds) * Transform.Rotation;
    }

    Vector3 At(Vector3 anchor) => Transform.Position + Vector3.Transform(anchor, Transform.Rotation);
}
