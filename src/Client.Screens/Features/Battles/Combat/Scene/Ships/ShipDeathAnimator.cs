/*
 * Plays the sinking of a destroyed ship. While enabled it listens for BATTLE_SHIP_DISABLED, and
 * ShipDisabled passes on the event that names this scene object to MakeShipDie. That takes away
 * the ship's springs, draws random rates and raises _shipShouldDie, after which OnUpdate moves and
 * turns the ship in each frame. The curves are read at _time, which runs from 0 to 1 and stays
 * there, so the ship goes on sinking at its final rates. A routine started alongside releases the
 * camera later.
 */
using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>A ship that falls out of a replayed battle sinks, rolls and turns its nose down.</summary>
public class ShipDeathAnimator : Behaviour
{
    /// <summary>The rates below are for a frame of this length.</summary>
    const float FramesPerSecond = 30;

    /// <summary>
    /// Added to the ship's position to give the point around which it rolls and yaws.
    /// </summary>
    [Stored] Vector3 _centerOfGravityLocal;
    /// <summary>
    /// Fall, yaw and roll each have two bounds, between which MakeShipDie draws a rate. Falls are
    /// in units and turns in degrees, both for a frame of 1/30 second.
    /// </summary>
    [Stored] float _maxFallRate1 = 0.7f;
    [Stored] float _maxFallRate2 = 1;
    [Stored] float _maxYawRate1 = 0.01f;
    [Stored] float _maxYawRate2 = 0.05f;
    [Stored] float _maxRollRate1 = 0.1f;
    [Stored] float _maxRollRate2 = 0.6f;

    /// <summary>The share of the end that passes in a second.</summary>
    [Stored] float _timeScale = 0.2f;
    [Stored] Curve _fallRateLerp = Curve.EaseInOut(0, 0, 1, 1);
    [Stored] Curve _LookDownLerp = Curve.Line(0, 0.05f, 1, 0.3f);
    [Stored] Curve _rollRateLerp = Curve.EaseInOut(0, 0, 1, 1);
    [Stored] Curve _yawRateLerp = Curve.EaseInOut(0, 0, 1, 1);

    /// <summary>Seconds until cameras let go of it.</summary>
    [Stored] float _frameTime = 6;

    float _maxYawRate;
    float _maxRollRate;
    float _maxFallRate;
    bool _shipShouldDie;
    float _time;
    /// <summary>
    /// Kept between frames by SmoothDampAngle for the pitch; the fall doesn't use it.
    /// </summary>
    float _velocity;

    public void MakeShipDie()
    {
        // The springs have to go first: ShipPhysics would otherwise keep pulling the ship back to
        // its resting place while it sinks.
        GetComponent<ShipPhysics>().OrNull()?.RemovePhysics();
        var focus = GetComponent<FramerFocus>();
        if (focus != null)
            StartRoutine(DelayedStopFraming(focus));
        _time = 0;
        _maxRollRate = SharedDice.Range(_maxRollRate1, _maxRollRate2) * Coin();
        _maxYawRate = SharedDice.Range(_maxYawRate1, _maxYawRate2) * Coin();
        _maxFallRate = SharedDice.Range(_maxFallRate1, _maxFallRate2);
        _shipShouldDie = true;

        // Picks the side to which the ship rolls or yaws; the two are drawn separately.
        static int Coin() => SharedDice.Value < 0.5f ? -1 : 1;
    }

    protected override void OnEnabled() => GameEvents.BATTLE_SHIP_DISABLED.Subscribe(ShipDisabled);

    protected override void OnDisabled() => GameEvents.BATTLE_SHIP_DISABLED.Unsubscribe(ShipDisabled);

    protected override void OnUpdate()
    {
        if (!_shipShouldDie)
            return;

        // At 60 frames a second this is 0.5, so two frames move the ship as far as one at 30.
        var frames = Clock.Delta * FramesPerSecond;
        // With a _timeScale of 0.2 the end of the curves is reached after 5 seconds.
        _time = Math.Clamp(_time + Clock.Delta * _timeScale, 0, 1);
        Transform.Position -= new Vector3(0, _fallRateLerp.At(_time) * _maxFallRate * frames, 0);
        var pivot = Transform.Position + _centerOfGravityLocal;
        RotateAround(pivot, Transform.Forward, _rollRateLerp.At(_time) * _maxRollRate * frames);
        RotateAround(pivot, Transform.Up, _yawRateLerp.At(_time) * _maxYawRate * frames);

        var angles = Turns.ToDegrees(Transform.LocalRotation);
        // The curve gives the inverse of the smoothing time: 0.05 means 20 seconds and 0.3 about
        // 3.3, so the nose drops faster towards the end. The floor of 0.01 prevents a division by
        // zero and limits the time to 100 seconds.
        angles.X = Vectors.SmoothDampAngle(angles.X, 90, ref _velocity, 1 / Math.Max(_LookDownLerp.At(_time), 0.01f), Clock.Delta);
        Transform.LocalRotation = Turns.FromDegrees(angles);
    }

    void ShipDisabled(HashedGameEvent gameEvent, object? theAttackDataObj)
    {
        // A repeated event is ignored once the ship is dying, as it would start the curves again
        // and draw new rates.
        if (!_shipShouldDie && theAttackDataObj is AttackData { TargetedShip.ShipObject: var ship } && ship == SceneObject)
            MakeShipDie();
    }

    void RotateAround(Vector3 pivot, Vector3 axis, float degrees)
    {
        // The axis is in world space, so the turn is multiplied from the left, and the position
        // swings around the pivot by the same turn.
        var turn = Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(degrees));
        Transform.Position = pivot + Vector3.Transform(Transform.Position - pivot, turn);
        Transform.Rotation = turn * Transform.Rotation;
    }

    IEnumerator DelayedStopFraming(FramerFocus focus)
    {
        yield return _frameTime;
        focus.Enabled = false;
        foreach (var renderer in GetComponentsInChildren<Renderer>())
            renderer.SceneObject.Layer = CameraUtility.IgnoreLayer;
    }
}
