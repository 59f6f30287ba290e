/*
 * Runs a stored fight as one endless routine. PlayForever loads the assets, places the fleets and
 * prepares sound and effects once; each run then plays the introduction, posts the shots, sets
 * Result, and builds the stage anew. Shots go out as game events and through the blackboard, and
 * the events that come back steer the timing: OnShipLost moves _silentUntil forward, and the
 * routine waits for it. ReplayCamera and ReplayReadouts only read Ships, Result and the
 * blackboard, while CombatShipMovement is given the fleets at the end of Place.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Plays a stored fight again and again: it places the ships, and posts shot after shot. Others on its object show what comes of them.</summary>
public class BattleReplay : Behaviour
{
    const float ShieldRadius = 11;
    const float SecondsBeforeFirstShot = 0.6f;

    /// <summary>All hold their fire for a ship that is lost.</summary>
    const float SecondsForALoss = 3.2f;
    const float SecondsForTheResult = 6;

    /// <summary>Seconds until the first explosions are over.</summary>
    const float SecondsToAWreck = 1.4f;

    /// <summary>Plays until there is a report of a real one.</summary>
    [Stored] StoredFight _fight;
    [Stored] CombatRequiredAssetLoader _preparation;
    [Stored] CatmullRomSpline _introduction;

    /// <summary>What makes a ship of a model.</summary>
    [Stored] SceneObject _ship;

    /// <summary>What a battle leaves on it.</summary>
    [Stored] AssetBundleResource _effects = new();
    [Stored] float _distance = 36;
    [Stored] float _spacing = 26;

    /// <summary>Seconds between the shots of a weapon, and before the next weapon fires.</summary>
    [Stored] float _secondsBetweenShots = 0.16f;
    [Stored] float _secondsBetweenWeapons = 0.55f;
    [Stored] float _beamSeconds = 0.12f;
    [Stored] float _torpedoSeconds = 1.1f;

    /// <summary>
    /// By ship id, the key by which attacks name their ships. Place empties and refills it for each
    /// run, so nobody should keep a CombatShip from one run to the next.
    /// </summary>
    readonly Dictionary<long, CombatShip> _ships = new();
    SceneObject? _stage;
    /// <summary>
    /// In Clock.Time. No shot is posted and no result is set before this moment.
    /// </summary>
    double _silentUntil;

    public IEnumerable<CombatShip> Ships => _ships.Values;

    /// <summary>How it ended for the player. Null while they fight, and where both sides outlast it.</summary>
    public BattleResultType? Result { get; private set; }

    List<CombatShip> Fleet(bool isEnemy) => _ships.Values.Where(ship => ship.IsEnemy == isEnemy).ToList();

    /// <summary>A shot before it leaves, by a weapon that nobody knows yet.</summary>
    public AttackData Aim(CombatShip from, CombatShip to, WeaponSubType type)
    {
        var guns = from.ShipObject.GetComponent<ShipCombatHolder>()!;
        return new AttackData
        {
            WeaponType = type, WeaponFaction = _fight.FactionOf(from.ShipId), AttackingShip = from, TargetedShip = to, IsPlayerAttacking = !from.IsEnemy,
            AttackTransform = type == WeaponSubType.Kinetic ? guns.GetRandomProjectileLocation() : guns.GetRandomEnergyLocation(), HitTransform = PointOf(from, to),
            AttackTime = type == WeaponSubType.Kinetic ? _torpedoSeconds : _beamSeconds
        };
    }

    protected override void OnCreated()
    {
        // Has to come before OnStarted, whose routine reads _fight for fleets, weapons and shots.
        _fight = StoredFight.ReadLast() ?? _fight;
        GameEvents.BATTLE_MISSILE_COMPLETED_TRAVEL.Subscribe(OnShotArrived);
        GameEvents.BATTLE_SHIP_DISABLED.Subscribe(OnShipLost);
    }

    protected override void OnStarted() => StartRoutine(PlayForever());

    protected override void OnDestroyed()
    {
        GameEvents.BATTLE_MISSILE_COMPLETED_TRAVEL.Unsubscribe(OnShotArrived);
        GameEvents.BATTLE_SHIP_DISABLED.Unsubscribe(OnShipLost);
    }

    static void OnShotArrived(HashedGameEvent gameEvent, object? data) => CombatEvents.SendFinishedAttackEvent((AttackData)data!);

    void OnShipLost(HashedGameEvent gameEvent, object? data)
    {
        // Counted from the latest loss, so a second ship lost 2 seconds after the first holds fire
        // for 5.2 seconds in all.
        _silentUntil = Clock.Time + SecondsForALoss;
        StartRoutine(TellOfWreck(data));
    }

    static IEnumerator TellOfWreck(object? attack)
    {
        yield return SecondsToAWreck;
        GameEvents.BATTLE_SHIP_DISABLED_DELAYED.Post(attack);
    }

    IEnumerator PlayForever()
    {
        // The order is fixed: Place instantiates the effects that LoadGraphs loads, and Rehearse
        // reads the ships that Place has made.
        var (effects, board) = (GetComponent<VFXManager>()!, GetComponent<AttackDataBlackboardAccess>()!);
        yield return LoadGraphs();
        yield return Place();
        yield return Rehearse();
        while (true)
        {
            // The enemy fleet goes first here, while InitialiseShipState and SetData take the
            // player's first.
            effects.StartEngines(Fleet(isEnemy: true), Fleet(isEnemy: false));
            CombatUIEvents.SendAbilityVisualsEvent(true);
            _introduction.Play(true);
            while (_introduction.playing)
                yield return null;
            CombatUIEvents.SendAbilityVisualsEvent(false);
            CombatEvents.TriggerIntroFinished();
            yield return SecondsBeforeFirstShot;

            // The last shot really posted. It is null at the start of a run, so the first shot has
            // no pause before it.
            AttackData? last = null;
            foreach (var (round, attack) in _fight.Shots())
            {
                // An attack whose ship is not on the stage is skipped before any waiting, so it
                // leaves no gap in the firing.
                if (Make(attack, round) is not { } shot)
                    continue;
                // The short pause is for the same weapon on the same ship. Two ships firing
                // weapons of one id still get the long one.
                if (last != null)
                    yield return last.WeaponID == shot.WeaponID && last.AttackingShip == shot.AttackingShip ? _secondsBetweenShots : _secondsBetweenWeapons;
                // Checked after the pause, because a ship may be lost during it.
                while (Clock.Time < _silentUntil)
                    yield return null;
                // The blackboard is set before the event goes out, so a listener that reads it
                // finds this shot and not the one before.
                board.LastAttackData = last = shot;
                (shot.WeaponType == WeaponSubType.Kinetic ? GameEvents.BATTLE_KINETIC_WEAPON_FIRED : GameEvents.BATTLE_ENERGY_WEAPON_FIRED).Post(shot);
            }

            // Twice the flight time, 2.2 seconds by default, lets the last torpedo arrive. If it
            // destroys a ship, _silentUntil has then been moved and the loop below waits for that
            // too.
            yield return _torpedoSeconds * 2;
            while (Clock.Time < _silentUntil)
                yield return null;
            board.LastAttackData = null;
            // The enemies are tested first, so if both fleets are gone it counts as a victory.
            // With survivors on both sides it stays null, and neither the result plate nor the
            // closing view of the camera appears.
            Result = Fleet(isEnemy: true).TrueForAll(static ship => ship.IsDestroyed) ? BattleResultType.VICTORY
                : Fleet(isEnemy: false).TrueForAll(static ship => ship.IsDestroyed) ? BattleResultType.DEFEAT : null;
            yield return SecondsForTheResult;
            CombatEvents.TriggerPlaybackFinished(false);
            Result = null;
            effects.TakeBack();
            // Place overwrites _stage, so the old one must be destroyed before it is called.
            Destroy(_stage);
            yield return Place();
        }
    }

    /// <summary>Does nothing without a server, which has them.</summary>
    IEnumerator LoadGraphs()
    {
        if (!AssetBundleManager.Initialized)
            Hub.AssetBundles.AssetLookup.Initialize(bootStrapLoad: true);
        while (!AssetLookupManager.Initialized)
            yield return null;

        // The effects are loaded along with the list but are not part of it:
        // OnRequiredAssetsLoaded gets only what the loader asked for.
        var needed = _preparation.GetRequiredAssetBundleResources();
        foreach (var resource in needed.Append(_effects))
            yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, bootStrapLoad: true);
        _preparation.OnRequiredAssetsLoaded(needed);
    }

    IEnumerator Rehearse()
    {
        var isReady = false;
        // Ships are prepared once per model, however many share it. Weapons follow in the callback
        // of the ships, and only their callback ends the wait below.
        _preparation.PrepareShipAudioAndEffects([.. _ships.Values.DistinctBy(static ship => ship.ShipArtId)],
            () => _preparation.PrepareWeaponAudioAndEffects(_fight.WeaponUsages(), () => isReady = true));
        while (!isReady)
            yield return null;
    }

    IEnumerator Place()
    {
        // Loading a model can take several frames, so Ships may be seen half filled while this
        // runs.
        _ships.Clear();
        _stage = new SceneObject("stage");
        _stage.Transform.SetParent(Transform, false);
        foreach (var isEnemy in new[] { false, true })
        {
            var fleet = _fight.Fleet(isEnemy);
            for (var i = 0; i < fleet.ShipIDs.Count; i++)
            {
                var model = AssetDefinition.Find<ShipDefinition>(fleet.HullIDs[i])!.Resource;
                yield return WaitForLoadedResource.LoadAndWait(model, SceneObject, bootStrapLoad: true);
                // Each ship hangs in a holder of its own. CombatShipMovement moves the holder,
                // which it finds as the parent of ShipObject, so this level must stay.
                var holder = new SceneObject(model.Guid).Transform;
                holder.SetParent(_stage.Transform, false);
                // Centred in x: three ships stand at -26, 0 and 26 by default. Odd ones are raised
                // from -3 to 4 and brought 12 nearer to the middle, so z is 24 in place of 36,
                // negative for the player.
                holder.LocalPosition = new Vector3((i - (fleet.ShipIDs.Count - 1) / 2f) * _spacing, i % 2 * 7 - 3, (isEnemy ? 1 : -1) * (_distance - i % 2 * 12));
                holder.LocalRotation = Turns.Look(new Vector3(0, 0, isEnemy ? -1 : 1));

                var ship = Instantiate(_ship, holder);
                var hull = Instantiate((SceneObject)model.LoadedResource!, ship.Transform);
                ship.SetActive(true);
                var effects = Instantiate((SceneObject)_effects.LoadedResource!, ship.Transform).GetComponent<ShipFxHandle>()!;
                effects.SetModel(hull);
                // A share of the maximum, so 300 of 1200 gives 0.25. The cast prevents a
                // whole-number division, which would give 0.
                effects.SetupWithoutPlayerData(health: (double)fleet.ShipHps[i] / fleet.ShipMaxHps[i], shipId: fleet.ShipIDs[i]);
                // The shields at the start also serve as their maximum, so every shield begins
                // full, whereas hull health may begin below its maximum.
                _ships.Add(fleet.ShipIDs[i], new CombatShip
                {
                    ShipObject = ship, PreviousParent = holder, ShipId = fleet.ShipIDs[i], ShipArtId = fleet.HullIDs[i], ShipHealth = fleet.ShipHps[i],
                    MaxShipHealth = fleet.ShipMaxHps[i], ShipShields = fleet.ShipShields[i], MaxShipShields = fleet.ShipShields[i], IsEnemy = isEnemy
                });
            }
        }

        // Only now, with both fleets complete and in position, since SetData reads where the
        // holders stand.
        GetComponent<CombatStateManager>()!.InitialiseShipState(Fleet(isEnemy: false), Fleet(isEnemy: true));
        GetComponent<CombatShipMovement>()!.SetData(Fleet(isEnemy: false), Fleet(isEnemy: true));
    }

    AttackData? Make(BattleAttack attack, int round)
    {
        if (!_ships.TryGetValue(attack.AttackingShip, out var from) || !_ships.TryGetValue(attack.TargetShip, out var to))
            return null;

        var shot = Aim(from, to, _fight.TypeOf(attack.WeaponID));
        (shot.Round, shot.WeaponID, shot.WeaponGrade) = (round, attack.WeaponID, 1);
        (shot.HpDamage, shot.ShieldDamage, shot.CriticalHit, shot.ShotMissed) = ((int)attack.HPDamage, (int)attack.ShieldDamage, attack.IsCritical, !attack.ShotHit);
        return shot;
    }

    /// <summary>Finds a place on the shield towards who fires, or else on the hull, where it stays. It looks into the ship.</summary>
    static Transform PointOf(CombatShip from, CombatShip to)
    {
        var (ship, point) = (to.ShipObject.Transform, new SceneObject("hit").Transform);
        // The random part is up to scale with twice the shield radius, so hits scatter over the
        // shield more widely the closer the shooter is.
        var way = Vectors.Unit(from.ShipObject.Transform.Position - ship.Position + SharedDice.InSphere() * ShieldRadius * 2);
        // As a child of the ship the point moves with it while the shot is still on its way. The
        // world position set next replaces the local one.
        point.SetParent(ship, false);
        point.Position = to.ShipShields > 0 ? ship.Position + way * ShieldRadius : to.ShipObject.GetComponent<ShipCombatHolder>()!.GetRandomHitLocation().Position;
        point.Rotation = Turns.Look(-way);
        return point;
    }
}
