#nullable enable
using System;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

/// <summary>
/// Where a single ship is shown, large and in its own light, far away from everything else. It turns slowly, and by the player's hand, and comes
/// nearer with the wheel; panels push it aside. Another one comes in while it leaves.
/// </summary>
public abstract class ShipStage : Behaviour
{
    const float PassTime = 0.6f;
    const float PassDistance = 34;
    const float DegreesASecond = 8;
    const float MostTilt = 40;

    /// <summary>Degrees from which all parts can be seen beside each other.</summary>
    const float Broadside = 108;
    const float SecondsToBroadside = 0.5f;
    const float SecondsToMove = 0.5f;

    // Of the way to the camera.
    const float Nearest = 0.5f;
    const float ShareANotch = 0.1f;
    const float SecondsToApproach = 0.12f;

    static readonly Vector3 FarAway = new(20000, 0, 0);

    /// <summary>Turns, and the ship with it.</summary>
    [Stored] Transform _place = null!;
    [Stored] Transform _camera = null!;

    /// <summary>What the largest of a ship's measures becomes.</summary>
    [Stored] float _size = 12;

    /// <summary>How far the ship stands beside the middle while panels are shown.</summary>
    [Stored] Vector3 _besidePanels = new(-4.4f, 0, 0);

    SceneObject? _ship;
    SceneObject? _leaving;
    int _side;
    float _pass = 1;
    float _aside = 1;
    float _nearness;
    float _wantedNearness;
    float _approachVelocity;
    bool _isFitted = true;
    bool _isScanned;
    float? _wantedYaw;
    float _yawVelocity;
    float _yaw = 32;
    float _tilt = -16;

    /// <summary>False while the ship has the whole screen.</summary>
    public bool HasPanels { get; set; } = true;

    /// <summary>It stands still for as long as its parts are looked at, which another camera flies to.</summary>
    public bool IsScanned
    {
        get => _isScanned;
        set
        {
            _isScanned = value;
            _wantedNearness = 0;
            _wantedYaw = value ? Broadside + 360 * MathF.Round((_yaw - Broadside) / 360) : null;
        }
    }

    public void Turn(Vector2 degrees) => (_yaw, _tilt, _wantedYaw) = (_yaw + degrees.X, Math.Clamp(_tilt + degrees.Y, -MostTilt, MostTilt), null);

    /// <param name="notches">Of the wheel. Below 0 the ship goes back.</param>
    public void Approach(float notches) => _wantedNearness = _isScanned ? 0 : Math.Clamp(_wantedNearness + notches * ShareANotch, 0, Nearest);

    protected override void OnCreated() => Transform.Position = FarAway;

    protected override void OnUpdate()
    {
        _aside = Math.Clamp(_aside + Clock.Delta / SecondsToMove * (HasPanels ? 1 : -1), 0, 1);
        _nearness = Vectors.SmoothDamp(_nearness, _wantedNearness, ref _approachVelocity, SecondsToApproach, Clock.Delta);
        _place.LocalPosition = Vector3.Lerp(_besidePanels * (_aside * _aside * (3 - 2 * _aside)), Transform.InversePoint(_camera.Position), _nearness);
        if (_wantedYaw is { } yaw)
            _yaw = Vectors.SmoothDamp(_yaw, yaw, ref _yawVelocity, SecondsToBroadside, Clock.Delta);
        else if (!_isScanned)
            _yaw += DegreesASecond * Clock.Delta;
        _place.LocalRotation = Turns.FromDegrees(new Vector3(_tilt, 0, 0)) * Turns.FromDegrees(new Vector3(0, _yaw, 0));
        if (!_isFitted && ShipFit.TryFit(_ship!, _size))
        {
            _isFitted = true;
            OnFitted(_ship!);
        }

        if (_pass < 1)
            Pass();
    }

    /// <param name="side">From where the ship comes: 1 right, -1 left, 0 to be there.</param>
    /// <returns>What stands there now.</returns>
    protected SceneObject? Put(SceneObject? template, int side)
    {
        if (_leaving != null)
            Destroy(_leaving);
        (_leaving, _side, _pass) = (_ship, side, side == 0 ? 1 : 0);
        _ship = template == null ? null : Instantiate(template, _place);
        _isFitted = _ship == null;
        Pass();
        return _ship;
    }

    /// <summary>The ship has its size now.</summary>
    protected abstract void OnFitted(SceneObject ship);

    void Pass()
    {
        _pass = Math.Min(1, _pass + Clock.Delta / PassTime);
        var rest = MathF.Pow(1 - _pass, 3);
        if (_ship != null)
            _ship.Transform.Position = _place.Position + new Vector3(_side * PassDistance * rest, 0, 0);
        if (_leaving == null)
            return;

        _leaving.Transform.Position = _place.Position - new Vector3(_side * PassDistance * (1 - rest), 0, 0);
        if (_pass < 1)
            return;
        Destroy(_leaving);
        _leaving = null;
    }
}
