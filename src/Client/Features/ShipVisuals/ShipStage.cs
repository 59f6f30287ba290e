using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Ships;

/// <summary>
/// The view of a single ship from close by. It turns slowly, and by the player's hand, and comes nearer with the wheel; panels push it aside. The
/// ship's parts can be looked at one by one.
/// </summary>
public abstract class ShipStage : Behaviour
{
    const float MostTilt = 40;

    const float SecondsToBroadside = 0.5f;
    const float SecondsToMove = 0.5f;

    const float Nearest = 0.5f;
    const float ShareANotch = 0.1f;
    const float SecondsToApproach = 0.12f;

    static readonly List<ShipStage> s_all = [];

    /// <summary>What the largest of a ship's measures becomes.</summary>
    [Stored] protected float _size = 12;

    /// <summary>How far the ship stands beside the middle while panels are shown.</summary>
    [Stored] Vector3 _besidePanels = new(-4.4f, 0, 0);

    /// <summary>By how much the ship comes nearer while its parts are shown around it.</summary>
    [Stored] Vector3 _amongParts = new(0, 1, -4);

    /// <summary>Turns, and the ship with it.</summary>
    protected Transform _place = null!;

    /// <summary>The share of the way to the camera that the ship is to come.</summary>
    protected float _wantedNearness;

    float _aside = 1;
    float _scanned;
    float _nearness;
    float _approachVelocity;
    bool _isScanned;
    float? _wantedYaw;
    float _yawVelocity;

    /// <summary>The stage that was made last: that of the section before may still be there.</summary>
    public static ShipStage? Newest => s_all.LastOrDefault();

    /// <summary>The way to look at the ship part by part.</summary>
    public ShipController Parts => Below(ref field);

    /// <summary>False while the ship has the whole screen.</summary>
    public bool HasPanels { get; set; } = true;

    /// <summary>Whether the ship stands still, as its parts are looked at, to which another camera flies.</summary>
    public bool IsScanned
    {
        get => _isScanned;
        set
        {
            _isScanned = value;
            _wantedNearness = 0;
            _wantedYaw = value ? Broadside + 360 * MathF.Round((Yaw - Broadside) / 360) : HomeYaw;
        }
    }

    /// <summary>By how much the ship is off its place at this moment.</summary>
    public Vector3 Tremble { get; set; }

    protected float Yaw { get; set; } = 32;
    protected float Tilt { get; set; } = -16;
    protected virtual float DegreesASecond => 8;

    /// <summary>Where the view goes back to when the parts have been looked at. Null to stay.</summary>
    protected virtual float? HomeYaw => null;

    /// <summary>Degrees from which all parts can be seen beside each other.</summary>
    protected virtual float Broadside => 108;

    public virtual void Turn(Vector2 degrees) => (Yaw, Tilt, _wantedYaw) = (Yaw + degrees.X, Math.Clamp(Tilt + degrees.Y, -MostTilt, MostTilt), null);

    /// <param name="notches">Of the wheel. Below 0 the ship goes back.</param>
    public void Approach(float notches) => _wantedNearness = _isScanned ? 0 : Math.Clamp(_wantedNearness + notches * ShareANotch, 0, Nearest);

    protected override void OnCreated()
    {
        _place = Parts.Holder.Transform.Parent!;
        s_all.Add(this);
    }

    protected override void OnDestroyed() => s_all.Remove(this);

    protected override void OnUpdate()
    {
        _aside = Math.Clamp(_aside + Clock.Delta / SecondsToMove * (HasPanels ? 1 : -1), 0, 1);
        _scanned = Math.Clamp(_scanned + Clock.Delta / SecondsToMove * (_isScanned ? 1 : -1), 0, 1);
        _nearness = Vectors.SmoothDamp(_nearness, _wantedNearness, ref _approachVelocity, SecondsToApproach, Clock.Delta);
        _place.LocalPosition = Vector3.Lerp(_besidePanels * new Vector3(Fonts.Side, 1, 1) * Soft(_aside), Transform.InversePoint(Parts.Camera.Transform.Position), _nearness) + _amongParts * Soft(_scanned) + Tremble;
        if (_wantedYaw is { } yaw)
        {
            Yaw = Vectors.SmoothDamp(Yaw, yaw, ref _yawVelocity, SecondsToBroadside, Clock.Delta);
            if (!_isScanned && MathF.Abs(Yaw - yaw) < 1)
                _wantedYaw = null;
        }
        else if (!_isScanned)
            Yaw += DegreesASecond * Clock.Delta;
        _place.LocalRotation = Turns.FromDegrees(new Vector3(Tilt, 0, 0)) * Turns.FromDegrees(new Vector3(0, Yaw, 0));
    }

    static float Soft(float share) => share * share * (3 - 2 * share);
}
