using System;
using System.Linq;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Orvex.Combat;

/// <summary>Films a replayed fight: it goes around all of it, and now and then looks over the shoulder of a ship that fires.</summary>
public class ReplayCamera : Behaviour
{
    const float SecondsForEach = 7;

    [Stored] BattleReplay _replay;
    [Stored] float _distance = 105;
    [Stored] float _height = 30;
    [Stored] float _degreesPerSecond = 5;

    Vector3 _velocity;
    Vector3 _aimVelocity;
    Vector3 _aim;
    AttackData _followed;
    int _scene = -1;

    protected override void OnLateUpdate()
    {
        var living = _replay.Ships.Where(static ship => !ship.IsDestroyed && ship.ShipObject != null).ToList();
        if (living.Count == 0)
            return;

        var scene = (int)(Clock.Time / SecondsForEach);
        var isCut = scene != _scene;
        if (isCut)
            (_scene, _followed) = (scene, scene % 3 == 2 ? _replay.LastAttack : null);

        var centre = living.Aggregate(Vector3.Zero, static (sum, ship) => sum + ship.ShipObject.Transform.Position) / living.Count;
        var (place, aim) = Around(centre);
        if (_followed is { AttackingShip: { IsDestroyed: false, ShipObject: var from }, TargetedShip.ShipObject: var to } && from != null && to != null)
        {
            var way = Vectors.Unit(to.Transform.Position - from.Transform.Position);
            (place, aim) = (from.Transform.Position - way * 26 + new Vector3(9, 8, 0), Vector3.Lerp(from.Transform.Position, to.Transform.Position, 0.6f));
        }

        Transform.Position = isCut ? place : Vectors.SmoothDamp(Transform.Position, place, ref _velocity, 0.6f, Clock.Delta);
        _aim = isCut ? aim : Vectors.SmoothDamp(_aim, aim, ref _aimVelocity, 0.5f, Clock.Delta);
        Transform.Rotation = Turns.Look(Vectors.Unit(_aim - Transform.Position));
    }

    (Vector3 Place, Vector3 Aim) Around(Vector3 centre)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians((float)Clock.Time * _degreesPerSecond + _scene * 70));
        return (centre + new Vector3(cos * _distance, _height, sin * _distance), centre);
    }
}
