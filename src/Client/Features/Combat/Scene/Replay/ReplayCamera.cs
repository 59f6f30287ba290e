using System;
using System.Linq;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Combat;

/// <summary>Films a replayed fight: all of it, a ship that fires from behind, a torpedo on its way, and each ship that is lost.</summary>
public class ReplayCamera : Behaviour
{
    const float SecondsForEach = 6;
    const float SecondsForALoss = 4.5f;
    const float ShakeSeconds = 0.9f;

    [Stored] BattleReplay _replay;
    [Stored] AttackDataBlackboardAccess _board;
    [Stored] CatmullRomSpline _introduction;
    [Stored] MissileTrackingCamera _missileCamera;

    /// <summary>Where that one waits for its torpedo.</summary>
    [Stored] Transform _missileStart;
    [Stored] float _distance = 92;
    [Stored] float _height = 26;
    [Stored] float _degreesPerSecond = 5;

    Vector3 _velocity;
    Vector3 _aimVelocity;
    Vector3 _aim;
    View _view;
    int _count;
    double _end;
    double _shakeEnd;
    AttackData _followed;
    CombatShip _lost;

    enum View
    {
        Around, Shoulder, Torpedo, Loss
    }

    /// <summary>Something has exploded.</summary>
    public void Shake() => _shakeEnd = Clock.Time + ShakeSeconds;

    protected override void OnCreated()
    {
        if (!Hub.Initialized)
            Hub.Init();
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_SHIP_DISABLED, OnShipLost);
    }

    protected override void OnDestroyed() => Hub.Events.EventMessenger.RemoveSpecificEventListener(GameEvents.BATTLE_SHIP_DISABLED, OnShipLost);

    protected override void OnLateUpdate()
    {
        if (_introduction.playing)
        {
            (_aim, _end) = (Transform.Position + Transform.Forward * _distance, Clock.Time + SecondsForEach);
            (_view, _velocity, _aimVelocity) = (View.Around, Vector3.Zero, Vector3.Zero);
            return;
        }

        var isCut = Clock.Time >= _end;
        if (isCut)
            Next();
        var (place, aim) = Frame();
        Transform.Position = isCut ? place : Vectors.SmoothDamp(Transform.Position, place, ref _velocity, 0.6f, Clock.Delta);
        _aim = isCut ? aim : Vectors.SmoothDamp(_aim, aim, ref _aimVelocity, 0.4f, Clock.Delta);
        Transform.Rotation = Turns.Look(Vectors.Unit(_aim - Transform.Position)) * Trembling();
    }

    /// <summary>Waits until the ship begins to fall, and shows it then.</summary>
    void OnShipLost(HashedGameEvent gameEvent, object data)
    {
        if (data is AttackData { TargetedShip: { } ship })
            (_lost, _end) = (ship, Clock.Time);
    }

    void Next()
    {
        (_followed, _end) = (_board.LastAttackData, Clock.Time + (_lost != null ? SecondsForALoss : SecondsForEach));
        _view = _lost != null ? View.Loss : _followed == null ? View.Around : (View)(_count++ % 3);
        if (_view != View.Loss)
            _lost = null;
        if (_view == View.Torpedo)
            (_missileStart.Position, _) = BehindShooter();
    }

    (Vector3 Place, Vector3 Aim) Frame()
    {
        switch (_view)
        {
            case View.Torpedo when _missileCamera.IsFollowing:
                return (_missileCamera.Transform.Position, _missileCamera.Transform.Position + _missileCamera.Transform.Forward * 20);
            case View.Shoulder or View.Torpedo when IsThere(_followed?.AttackingShip) && IsThere(_followed!.TargetedShip):
                return BehindShooter();
            case View.Loss when _lost is { ShipObject: var ship } && ship != null:
                var middle = ship.Transform.Position;
                var side = Vector3.Cross(Vectors.Unit(middle with { Y = 0 }), Vector3.UnitY);
                return (middle + side * 27 + new Vector3(0, 9, 0) - Vectors.Unit(middle) * 16, middle);
            default:
                return Around();
        }
    }

    static bool IsThere(CombatShip ship) => ship is { ShipObject: var model } && model != null;

    (Vector3 Place, Vector3 Aim) BehindShooter()
    {
        if (!IsThere(_followed?.AttackingShip) || !IsThere(_followed!.TargetedShip))
            return Around();
        var (from, to) = (_followed.AttackingShip.ShipObject.Transform.Position, _followed.TargetedShip.ShipObject.Transform.Position);
        return (from - Vectors.Unit(to - from) * 21 + new Vector3(7, 6.5f, 0), Vector3.Lerp(from, to, 0.6f));
    }

    (Vector3 Place, Vector3 Aim) Around()
    {
        var living = _replay.Ships.Where(static ship => !ship.IsDestroyed && IsThere(ship)).ToList();
        var centre = living.Count == 0 ? Vector3.Zero : living.Aggregate(Vector3.Zero, static (sum, ship) => sum + ship.ShipObject.Transform.Position) / living.Count;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians((float)Clock.Time * _degreesPerSecond + _count * 70));
        return (centre + new Vector3(cos * _distance, _height, sin * _distance), centre);
    }

    Quaternion Trembling()
    {
        var strength = (float)Math.Clamp((_shakeEnd - Clock.Time) / ShakeSeconds, 0, 1);
        var time = (float)(Clock.Time % 1000);
        return Turns.FromDegrees(new Vector3(MathF.Sin(time * 47), MathF.Sin(time * 39 + 1), 0) * strength * strength * 0.8f);
    }
}
