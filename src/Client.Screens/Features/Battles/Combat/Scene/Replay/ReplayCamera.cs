using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>
/// Films a replayed fight from its side, the player's ships on the left: who fires and who is hit are both in the picture. In between it looks over
/// the shoulder of a ship that fires, follows a torpedo, shows each ship that is lost, and in the end those who are left.
/// </summary>
public class ReplayCamera : Behaviour
{
    const float SecondsBeside = 5;
    const float SecondsElsewhere = 2.6f;
    const float SecondsForALoss = 3.2f;
    const float ShakeSeconds = 0.9f;

    /// <summary>Around a ship at the edge of the picture.</summary>
    const float Margin = 12;

    /// <summary>Half the width of the picture at a distance of 1.</summary>
    const float HalfWidth = 0.68f;

    [Stored] BattleReplay _replay;
    [Stored] AttackDataBlackboardAccess _board;
    [Stored] CatmullRomSpline _introduction;
    [Stored] MissileTrackingCamera _missileCamera;

    /// <summary>The missile camera waits here for its torpedo.</summary>
    [Stored] Transform _missileStart;
    [Stored] float _nearest = 48;

    /// <summary>How high it looks from, and how far it swings to both sides, in degrees.</summary>
    [Stored] float _height = 17;
    [Stored] float _swing = 16;

    Vector3 _velocity;
    Vector3 _aimVelocity;
    Vector3 _aim;
    View _view;
    int _count;
    double _end;
    double _shakeEnd;
    AttackData? _followed;
    CombatShip? _lost;

    enum View
    {
        Beside, Shoulder, Torpedo, Loss, Result
    }

    /// <summary>A picture from the side ends with the next shot, so that the one after it begins with a shot.</summary>
    bool IsCut => _lost != null || _replay.Result != null && _view != View.Result || Clock.Time >= _end && (_view != View.Beside || _board.LastAttackData != _followed);

    /// <summary>Something has exploded.</summary>
    public void Shake() => _shakeEnd = Clock.Time + ShakeSeconds;

    protected override void OnCreated()
    {
        GameEvents.BATTLE_SHIP_DISABLED.Subscribe(OnShipLost);
    }

    protected override void OnDestroyed() => GameEvents.BATTLE_SHIP_DISABLED.Unsubscribe(OnShipLost);

    protected override void OnLateUpdate()
    {
        if (_introduction.playing)
        {
            (_aim, _end) = (Transform.Position + Transform.Forward * _nearest, Clock.Time + SecondsBeside);
            (_view, _velocity, _aimVelocity) = (View.Beside, Vector3.Zero, Vector3.Zero);
            return;
        }

        var isCut = IsCut;
        if (isCut)
            Next();
        else if (_view == View.Beside && Clock.Time < _end)
            _followed = _board.LastAttackData;

        var (place, aim) = Frame();
        Transform.Position = isCut ? place : Vectors.SmoothDamp(Transform.Position, place, ref _velocity, 0.6f, Clock.Delta);
        _aim = isCut ? aim : Vectors.SmoothDamp(_aim, aim, ref _aimVelocity, 0.4f, Clock.Delta);
        Transform.Rotation = Turns.Look(Vectors.Unit(_aim - Transform.Position)) * Trembling();
    }

    void OnShipLost(HashedGameEvent gameEvent, object? data) => _lost = (data as AttackData)?.TargetedShip;

    void Next()
    {
        (_velocity, _aimVelocity) = (Vector3.Zero, Vector3.Zero);
        _followed = _board.LastAttackData;
        if (_lost != null)
        {
            (_view, _end, _followed, _lost) = (View.Loss, Clock.Time + SecondsForALoss, new AttackData { TargetedShip = _lost }, null);
            return;
        }

        _view = _replay.Result != null ? View.Result
            : _view != View.Beside || _followed == null ? View.Beside
            : _followed.WeaponType == WeaponSubType.Kinetic && _count++ % 2 == 1 ? View.Torpedo : View.Shoulder;
        _end = Clock.Time + (_view == View.Beside ? SecondsBeside : SecondsElsewhere);
        if (_view == View.Torpedo)
            (_missileStart.Position, _) = BehindShooter();
    }

    (Vector3 Place, Vector3 Aim) Frame()
    {
        switch (_view)
        {
            case View.Torpedo when _missileCamera.IsFollowing:
                return (_missileCamera.Transform.Position, _missileCamera.Transform.Position + _missileCamera.Transform.Forward * 20);
            case View.Shoulder or View.Torpedo when IsThere(_followed?.AttackingShip) && IsThere(_followed.TargetedShip):
                return BehindShooter();
            case View.Loss when IsThere(_followed?.TargetedShip):
                var wreck = PlaceOf(_followed.TargetedShip);
                return (wreck + new Vector3(27, 9, wreck.Z > 0 ? -16 : 16), wreck);
            case View.Result:
                return Around(_replay.Ships.Where(static ship => !ship.IsDestroyed));
            default:
                return Beside();
        }
    }

    static bool IsThere([NotNullWhen(true)] CombatShip? ship) => ship is { ShipObject: var model } && model != null;

    static Vector3 PlaceOf(CombatShip ship) => ship.ShipObject.Transform.Position;

    static Vector3 Middle(IEnumerable<CombatShip> ships)
    {
        var places = ships.Where(IsThere).Select(PlaceOf).ToList();
        return places.Count == 0 ? Vector3.Zero : places.Aggregate(Vector3.Add) / places.Count;
    }

    (Vector3 Place, Vector3 Aim) BehindShooter()
    {
        var (from, to) = (PlaceOf(_followed!.AttackingShip!), PlaceOf(_followed.TargetedShip!));
        return (from - Vectors.Unit(to - from) * 19 + new Vector3(8, 6, 0), Vector3.Lerp(from, to, 0.6f));
    }

    /// <summary>Shows both fleets before the first shot; then who fires at whom.</summary>
    (Vector3 Place, Vector3 Aim) Beside()
    {
        var isShot = IsThere(_followed?.AttackingShip) && IsThere(_followed.TargetedShip);
        var from = isShot ? PlaceOf(_followed!.AttackingShip!) : Middle(_replay.Ships.Where(static ship => !ship.IsEnemy));
        var to = isShot ? PlaceOf(_followed!.TargetedShip!) : Middle(_replay.Ships.Where(static ship => ship.IsEnemy));
        var aim = (from + to) / 2;
        var distance = MathF.Max(_nearest, (Vector3.Distance(from, to) / 2 + Margin) / HalfWidth);
        return (aim + Vector3.Transform(new Vector3(distance, 0, 0), Turns.FromDegrees(new Vector3(0, MathF.Sin((float)(Clock.Time % 1000) * 0.3f) * _swing, _height))), aim);
    }

    (Vector3 Place, Vector3 Aim) Around(IEnumerable<CombatShip> ships)
    {
        var living = ships.Where(IsThere).ToList();
        var middle = Middle(living);
        var reach = living.Select(PlaceOf).Select(place => Vector3.Distance(place, middle)).DefaultIfEmpty().Max();
        var (sin, cos) = MathF.SinCos((float)(Clock.Time % 1000) * 0.16f);
        return (middle + new Vector3(cos, 0.3f, sin) * ((reach + Margin) / HalfWidth), middle);
    }

    Quaternion Trembling()
    {
        var strength = (float)Math.Clamp((_shakeEnd - Clock.Time) / ShakeSeconds, 0, 1);
        var time = (float)(Clock.Time % 1000);
        return Turns.FromDegrees(new Vector3(MathF.Sin(time * 47), MathF.Sin(time * 39 + 1), 0) * strength * strength * 0.8f);
    }
}
