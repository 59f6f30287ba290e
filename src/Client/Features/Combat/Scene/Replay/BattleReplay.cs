/*
 * Runs an endless loop over a stored fight: Place builds a stage with the ships of both sides, the
 * attacks of the log are posted one by one as weapon events, and after a pause the stage is
 * destroyed and built anew. Make turns a log entry into the AttackData that goes with the event,
 * and PointOnShield gives it a place to hit. When a shot's arrival is reported, OnShotArrived
 * passes its data on as a finished attack. CombatStateManager and CombatShipMovement must be on
 * the same object.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Combat;

/// <summary>Plays a stored fight again and again: it places the ships, and posts shot after shot. Others on its object show what comes of them.</summary>
public class BattleReplay : Behaviour
{
    const float ShieldRadius = 11;
    const float SecondsBeforeFirstShot = 2.5f;
    const float SecondsAfterLastShot = 6;

    [Stored] StoredFight _fight;
    [Stored] float _distance = 46;
    [Stored] float _spacing = 30;
    [Stored] float _shipScale = 1.1f;
    [Stored] float _secondsBetweenShots = 0.2f;
    [Stored] float _beamSeconds = 0.12f;
    [Stored] float _torpedoSeconds = 0.9f;

    readonly Dictionary<long, CombatShip> _ships = new();
    SceneObject _stage;

    /// <summary>The ship that fired last, for whoever films it.</summary>
    public AttackData LastAttack { get; private set; }

    public IEnumerable<CombatShip> Ships => _ships.Values;

    public string NameOf(CombatShip ship) => _fight.Ships.First(stored => stored.Id == ship.ShipId).Name;

    protected override void OnCreated()
    {
        // The listener below needs the hub's messenger, so the hub is started here if nothing else
        // has done so.
        if (!Hub.Initialized)
            Hub.Init();
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_MISSILE_COMPLETED_TRAVEL, OnShotArrived);
    }

    protected override void OnStarted() => StartRoutine(PlayForever());

    protected override void OnDestroyed() => Hub.Events.EventMessenger.RemoveSpecificEventListener(GameEvents.BATTLE_MISSILE_COMPLETED_TRAVEL, OnShotArrived);

    /// <summary>
    /// The cast throws if the event carries an object of another type than AttackData.
    /// </summary>
    static void OnShotArrived(HashedGameEvent gameEvent, object data) => CombatEvents.SendFinishedAttackEvent((AttackData)data);

    IEnumerator PlayForever()
    {
        while (true)
        {
            // Place waits for each model to load, so the intro is reported as finished only when
            // all ships stand.
            yield return Place();
            CombatEvents.TriggerIntroFinished();
            yield return SecondsBeforeFirstShot;
            var log = _fight.ReadLog();
            for (var round = 0; round < log.BattleRounds.Count; round++)
            {
                // Joins the turns of a round in their order and passes over events that aren't
                // attacks.
                foreach (var attack in log.BattleRounds[round].SubRounds.SelectMany(static turn => turn.RoundEvents).OfType<BattleAttack>())
                {
                    // Charging entries, and attacks with a ship that isn't on the stage, are
                    // skipped without the pause between shots. The first round has index 0 in the
                    // log and number 1 in the shot.
                    if (attack.IsCharging || Make(attack, round + 1) is not { } shot)
                        continue;
                    LastAttack = shot;
                    // Weapon types other than Kinetic go out as energy weapons, the same split
                    // that Make uses for AttackTime.
                    Hub.Events.EventMessenger.PostEvent(shot.WeaponType == WeaponSubType.Kinetic ? GameEvents.BATTLE_KINETIC_WEAPON_FIRED : GameEvents.BATTLE_ENERGY_WEAPON_FIRED, shot);
                    yield return _secondsBetweenShots;
                }
            }

            CombatEvents.TriggerPlaybackFinished(false);
            yield return SecondsAfterLastShot;
            // Cleared before the stage goes, so that nobody goes on filming a ship that is being
            // destroyed.
            LastAttack = null;
            Destroy(_stage);
        }
    }

    IEnumerator Place()
    {
        // The ships are made anew in each pass, so hull and shields start full whatever the last
        // pass did to them.
        _ships.Clear();
        _stage = new SceneObject("stage");
        _stage.Transform.SetParent(Transform, false);
        foreach (var isEnemy in new[] { false, true })
        {
            var side = _fight.Ships.Where(ship => ship.IsEnemy == isEnemy).ToList();
            for (var i = 0; i < side.Count; i++)
            {
                yield return WaitForLoadedResource.LoadAndWait(side[i].Model, SceneObject, bootStrapLoad: true);
                // The holder carries place and direction, the model only its scale. PointOnShield
                // counts on the holder being the model's parent.
                var holder = new SceneObject(side[i].Model.Guid).Transform;
                holder.SetParent(_stage.Transform, false);
                // Centres the row and sets every second ship higher and nearer to the middle. With
                // the default spacing and distance, three own ships stand at x -30, 0 and 30, y
                // -3, 4 and -3, z -46, -34 and -46; enemies get the same with positive z.
                holder.LocalPosition = new Vector3((i - (side.Count - 1) / 2f) * _spacing, i % 2 * 7 - 3, (isEnemy ? 1 : -1) * (_distance - i % 2 * 12));
                holder.LocalRotation = Turns.Look(new Vector3(0, 0, isEnemy ? -1 : 1));
                var model = Instantiate((SceneObject)side[i].Model.LoadedResource, holder);
                model.Transform.LocalScale = new Vector3(_shipScale);
                model.AddComponent<ShipDeathAnimator>();
                _ships.Add(side[i].Id, new CombatShip
                {
                    ShipObject = model, PreviousParent = holder, ShipId = side[i].Id, ShipHealth = side[i].Hull, MaxShipHealth = side[i].Hull, ShipShields = side[i].Shield,
                    MaxShipShields = side[i].Shield, IsEnemy = isEnemy
                });
            }
        }

        // Taken only after the last ship is in, because these lists don't follow later changes to
        // _ships.
        var (own, enemies) = (_ships.Values.Where(static ship => !ship.IsEnemy).ToList(), _ships.Values.Where(static ship => ship.IsEnemy).ToList());
        GetComponent<CombatStateManager>().InitialiseShipState(own, enemies);
        GetComponent<CombatShipMovement>().SetData(own, enemies);
    }

    AttackData Make(BattleAttack attack, int round)
    {
        // Null makes PlayForever skip the shot.
        if (!_ships.TryGetValue(attack.AttackingShip, out var from) || !_ships.TryGetValue(attack.TargetShip, out var to))
            return null;

        // Decides the travel time too: by default 0.9 for Kinetic and 0.12 for the others.
        var type = _fight.TypeOf(attack.WeaponID);
        return new AttackData
        {
            Round = round, WeaponID = attack.WeaponID, WeaponType = type, WeaponFaction = from.IsEnemy ? "MAR" : "NONE", AttackingShip = from, TargetedShip = to,
            AttackTransform = from.ShipObject.Transform, HitTransform = PointOnShield(from, to), HpDamage = (int)attack.HPDamage, ShieldDamage = (int)attack.ShieldDamage,
            CriticalHit = attack.IsCritical, ShotMissed = !attack.ShotHit, IsPlayerAttacking = !from.IsEnemy,
            AttackTime = type == WeaponSubType.Kinetic ? _torpedoSeconds : _beamSeconds
        };
    }

    /// <summary>Towards who fires, and it looks at the ship.</summary>
    static Transform PointOnShield(CombatShip from, CombatShip to)
    {
        // The point hangs below the target's holder, so it goes when the stage is destroyed.
        var (target, point) = (to.ShipObject.Transform.Parent, new SceneObject("hit").Transform);
        // The random offset is added before the length is made 1, so shots between the same two
        // ships come in from varying directions but at the same distance.
        var way = Vectors.Unit(from.ShipObject.Transform.Position - target.Position + SharedDice.InSphere() * ShieldRadius * 2);
        point.SetParent(target, false);
        // With shields left at the moment the shot is made, the point lies 11 from the holder's
        // position; without them 11 / 3, about 3.7, closer to the hull.
        point.Position = target.Position + way * (to.ShipShields > 0 ? ShieldRadius : ShieldRadius / 3);
        point.Rotation = Turns.Look(-way);
        return point;
    }
}
