/*
 * Moves ships by goals: routines and events only set GotoPosition and GotoFacingDirection, and
 * InternalUpdate brings each holder towards them frame by frame. SetData must come first, as it
 * records the ships and starts the routines. By default a ship drifts around its start and turns
 * to the enemy every 3 seconds. Evading and flanking stop the drift before they set a goal, since
 * the drift routine would soon overwrite it.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>
/// Keeps the ships of a replayed battle in slow motion: they drift and face the enemy, back away when they are badly hurt, and close around a side
/// that is outnumbered.
/// </summary>
public class CombatShipMovement : Behaviour
{
    const float EvadeDistance = 1000;
    const float EvadeBelow = 0.4f;
    const int RoundsBeforeDeathToEvade = 3;

    [Stored] float _rotationSpeed = 0.4f;
    [Stored] float _positionSpeed = 0.15f;
    [Stored] float _outnumberedMaxWidth = 350;
    [Stored] float _flankingMaxWidth = 500;
    /// <summary>
    /// Despite the names, the first is the distance of the middle flanker and the second that of
    /// the outermost, so the row bends around the enemy.
    /// </summary>
    [Stored] float _flankingDistanceMin = 3000;
    [Stored] float _flankingDistanceMax = 1100;
    [Stored] float _outnumberedMaxYOffset = 125;
    [Stored] Vector3 _randomMovementScale = new(200, 100, 0);

    /// <summary>How large this battle is beside the distances above.</summary>
    [Stored] float _size = 1;

    /// <summary>
    /// The routines go through this list without yielding inside the loop. Keep it so: SetData
    /// refills the list, and a loop suspended halfway would then throw.
    /// </summary>
    readonly List<ShipInternalData> _movementData = new(10);
    int _currentRound;
    /// <summary>
    /// The three centres are averages of starting positions, taken in SetData. They do not follow
    /// the ships.
    /// </summary>
    Vector3 _centreOfBattle;
    Vector3 _centreOfPlayerFleet;
    Vector3 _centreOfEnemyFleet;

    public void SetData(List<CombatShip> fleetA, List<CombatShip> fleetB)
    {
        _movementData.Clear();
        Add(fleetA, true);
        Add(fleetB, false);
        // Both routines wait before they first read anything, so the centres computed below are
        // ready in time.
        StartRoutine(FindNewDirectionsToFace());
        StartRoutine(InternalUpdate());
        foreach (var ship in _movementData)
            ship.RandomMovementRoutine = StartRoutine(FindNewRandomMovement(ship));

        _centreOfBattle = Centre(_movementData, Vector3.Zero);
        _centreOfPlayerFleet = Centre(_movementData.Where(static ship => ship.IsPlayer), _centreOfBattle);
        _centreOfEnemyFleet = Centre(_movementData.Where(static ship => !ship.IsPlayer), _centreOfBattle);
        // Must follow the start of the drifts, because flanking is done only if it finds a drift
        // to stop. Fleets that are uneven from the beginning take their places at once.
        CheckForFlanking();
    }

    public void SetBattleResult(BattleResult battleResult)
    {
    }

    public ShipInternalData? FindShip(long ID) => _movementData.Find(ship => ship.ID == ID);
    public bool DoesShipExist(long ID) => FindShip(ID) != null;

    public void CheckForFlanking()
    {
        var players = _movementData.FindAll(static ship => ship is { IsDead: false, IsPlayer: true });
        var enemies = _movementData.FindAll(static ship => ship is { IsDead: false, IsPlayer: false });
        // Only living ships count. 4 against 3 changes nothing, 4 against 2 does.
        if (Math.Abs(players.Count - enemies.Count) <= 1)
            return;

        // Drifts begin with the battle only, so this happens once.
        var wasDrifting = false;
        // The operator calls StopDrift for each ship even after one was found drifting. A
        // short-circuiting test would leave the rest drifting away from their new goals.
        foreach (var ship in _movementData)
            wasDrifting |= StopDrift(ship);
        if (!wasDrifting)
            return;
        if (players.Count > enemies.Count)
            PerformFlanking(players, enemies, _centreOfPlayerFleet, _centreOfEnemyFleet);
        else
            PerformFlanking(enemies, players, _centreOfEnemyFleet, _centreOfPlayerFleet);
    }

    public void PerformEvasiveManouvre(ShipInternalData ship)
    {
        // A ship that already backs away is left alone; otherwise each further hit would push its
        // goal farther back.
        if (ship.IsDoingUniqueMovement)
            return;

        StopDrift(ship);
        ship.IsDoingUniqueMovement = ship.IsDoingUniqueFacing = true;
        // Points from the ship's own fleet to the middle of the battle, so going against it leads
        // away from the enemy.
        var ahead = Vectors.Unit(_centreOfBattle - (ship.IsPlayer ? _centreOfPlayerFleet : _centreOfEnemyFleet));
        ship.GotoPosition = ship.CurrentPosition - ahead * EvadeDistance * _size;
        // Still faces forward, turned by up to 30 degrees to either side. IsDoingUniqueFacing
        // keeps FindNewDirectionsToFace from replacing this.
        ship.GotoFacingDirection = Turns.Look(ahead) * Turns.FromDegrees(new Vector3(0, SharedDice.Range(-30f, 30f), 0));
    }

    public void PerformFlanking(List<ShipInternalData> flankers, List<ShipInternalData> outnumbered, Vector3 flankerCentrePos, Vector3 outnumberedCentrePos)
    {
        // From the outnumbered fleet towards the middle of the battle: the side on which the
        // flankers line up.
        var ahead = Vectors.Unit(_centreOfBattle - outnumberedCentrePos);
        for (var i = 0; i < outnumbered.Count; i++)
        {
            // Spreads the row evenly around its centre: two ships get the factors 1 and -1, so
            // they stand 350 to either side, and a single one gets 0.
            var offset = new Vector3(Side(outnumbered[i]) * _outnumberedMaxWidth * (outnumbered.Count - 1 - 2 * i), SharedDice.Range(-_outnumberedMaxYOffset, _outnumberedMaxYOffset), 0);
            outnumbered[i].GotoPosition = outnumberedCentrePos + offset * _size;
        }

        var half = flankers.Count / 2;
        for (var i = 0; i < flankers.Count; i++)
        {
            // Five flankers have a half of 2 and stand at 1100, 2050, 3000, 2050 and 1100. One
            // flanker alone has a half of 0, and the test avoids dividing by it.
            var distance = half == 0 ? _flankingDistanceMin : float.Lerp(_flankingDistanceMin, _flankingDistanceMax, Math.Clamp(Math.Abs(i - half) / (float)half, 0, 1));
            var offset = new Vector3(Side(flankers[i]) * _flankingMaxWidth * (flankers.Count - 1 - 2 * i), 0, 0);
            flankers[i].GotoPosition = outnumberedCentrePos + (offset + ahead * distance) * _size;
        }

        static int Side(ShipInternalData ship) => ship.IsPlayer ? -1 : 1;
    }

    protected override void OnStarted()
    {
        GameEvents.BATTLE_ENERGY_WEAPON_FIRED.Subscribe(OnWeaponFired);
        GameEvents.BATTLE_KINETIC_WEAPON_FIRED.Subscribe(OnWeaponFired);
        GameEvents.BATTLE_SHIP_DISABLED.Subscribe(OnShipDeath);
    }

    protected override void OnDestroyed()
    {
        GameEvents.BATTLE_ENERGY_WEAPON_FIRED.Unsubscribe(OnWeaponFired);
        GameEvents.BATTLE_KINETIC_WEAPON_FIRED.Unsubscribe(OnWeaponFired);
        GameEvents.BATTLE_SHIP_DISABLED.Unsubscribe(OnShipDeath);
    }

    static Vector3 Centre(IEnumerable<ShipInternalData> ships, Vector3 ofNone)
    {
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var ship in ships)
            (sum, count) = (sum + ship.StartPosition, count + 1);
        // An empty fleet has no average, so the caller names what to use in its place.
        return count == 0 ? ofNone : sum / count;
    }

    /// <summary>A spring that never swings over.</summary>
    static Vector4 Step(Vector4 value, Vector4 target, ref Vector4 velocity, float frequency, float seconds)
    {
        // Dividing by the square damps the pull, also in a long frame. From 0 at rest towards 100,
        // with frequency 1 and 1 second, the velocity becomes 100 / 4 = 25 and the value 25. A
        // higher frequency closes in faster. The caller keeps the velocity between frames.
        velocity = (velocity - (value - target) * (frequency * frequency * seconds)) / MathF.Pow(1 + frequency * seconds, 2);
        return value + velocity * seconds;
    }

    void Add(List<CombatShip> fleet, bool isPlayer)
    {
        foreach (var ship in fleet)
        {
            // The holder made by BattleReplay, not the ship itself, so the ship must already have
            // a parent. Where it stands now becomes the start that it drifts around.
            var holder = ship.ShipObject.Transform.Parent!.SceneObject;
            _movementData.Add(new ShipInternalData
            {
                ID = ship.ShipId, IsPlayer = isPlayer, TempHP = ship.ShipHealth, IsDead = ship.ShipHealth < 1, ShipObject = holder, TimeOffset = SharedDice.Range(0f, 10f),
                StartPosition = holder.Transform.Position, GotoPosition = holder.Transform.Position, GotoFacingDirection = Turns.Look(holder.Transform.Forward)
            });
        }
    }

    void OnWeaponFired(HashedGameEvent gameEvent, object? attackDataObj)
    {
        if (attackDataObj is not AttackData attack)
            return;

        // The first shot of a later round does this once for the round. In round 4, ships that die
        // in round 7 back away. A ship left at -1 does not match, as the round starts at 0 and
        // only grows.
        if (attack.Round > _currentRound)
        {
            _currentRound = attack.Round;
            foreach (var ship in _movementData)
                if (ship.RoundWhereShipDies == _currentRound + RoundsBeforeDeathToEvade)
                    PerformEvasiveManouvre(ship);
        }

        // With a maximum of 1000, a target at 390 backs away and one at 410 does not. This applies
        // only to ships without a list of targets by round.
        if (attack.TargetedShip is { } target && target.MaxShipHealth * EvadeBelow > target.ShipHealth && FindShip(target.ShipId) is { FocusPerRound.Count: 0 } hurt)
            PerformEvasiveManouvre(hurt);
    }

    void OnShipDeath(HashedGameEvent gameEvent, object? attackDataObj)
    {
        // Marked before the check below, so that the lost ship no longer counts for its side.
        if (attackDataObj is AttackData { TargetedShip: { ShipHealth: < 1 } target } && FindShip(target.ShipId) is { } ship)
            ship.IsDead = true;
        CheckForFlanking();
    }

    bool StopDrift(ShipInternalData ship)
    {
        // Null stands for a ship that does not drift, so the return value tells whether this call
        // stopped anything.
        if (ship.RandomMovementRoutine == null)
            return false;
        StopRoutine(ship.RandomMovementRoutine);
        ship.RandomMovementRoutine = null;
        return true;
    }

    IEnumerator InternalUpdate()
    {
        yield return 1f;
        while (true)
        {
            foreach (var ship in _movementData)
            {
                if (ship.ShipObject == null)
                    continue;
                var place = ship.ShipObject.Transform;
                var (turn, target) = (place.Rotation, ship.GotoFacingDirection);
                // A rotation and its negative are the same turn. Flipping the sign makes the
                // spring take the short way round.
                if (Quaternion.Dot(turn, target) < 0)
                    target = -target;
                var stepped = Step(new Vector4(turn.X, turn.Y, turn.Z, turn.W), new Vector4(target.X, target.Y, target.Z, target.W), ref ship.VelocityRotation, _rotationSpeed, Clock.Delta);
                // Stepping the four parts separately changes the length, and a rotation must have
                // length 1.
                place.Rotation = Quaternion.Normalize(new Quaternion(stepped.X, stepped.Y, stepped.Z, stepped.W));
                var moved = Step(new Vector4(place.Position, 0), new Vector4(ship.GotoPosition, 0), ref ship.VelocityPosition, _positionSpeed, Clock.Delta);
                place.Position = new Vector3(moved.X, moved.Y, moved.Z);
            }

            yield return null;
        }
    }

    IEnumerator FindNewDirectionsToFace()
    {
        yield return 0.5f;
        while (true)
        {
            foreach (var ship in _movementData)
            {
                if (ship.IsDoingUniqueFacing)
                    continue;
                var aim = ship.IsPlayer ? _centreOfEnemyFleet : _centreOfPlayerFleet;
                // Looks from the current round onwards for the first target that is among the
                // ships. In round 2 entry 2 is tried, then entry 3. If none is found, the ship
                // faces the centre of the other fleet.
                for (var round = _currentRound; round < ship.FocusPerRound.Count; round++)
                {
                    if (FindShip(ship.FocusPerRound[round]) is not { } focus)
                        continue;
                    aim = focus.CurrentPosition;
                    break;
                }

                ship.GotoFacingDirection = Turns.Look(Vectors.Unit(aim - ship.CurrentPosition));
            }

            yield return 3f;
        }
    }

    IEnumerator FindNewRandomMovement(ShipInternalData ship)
    {
        yield return ship.TimeOffset;
        while (true)
        {
            var drift = SharedDice.InSphere();
            // Measured from the start and not from where the ship is now, so that repeated drifts
            // do not add up and carry it away.
            ship.GotoPosition = ship.StartPosition + new Vector3(drift.X * _randomMovementScale.X, _randomMovementScale.Y * SharedDice.Range(-1, 2), drift.Z) * _size;
            yield return SharedDice.Range(10f, 15f);
        }
    }

    public class ShipInternalData
    {
        public long ID;

        /// <summary>Seconds before the ship first drifts.</summary>
        public float TimeOffset;
        public Vector3 StartPosition;
        public Vector3 GotoPosition;
        public Quaternion GotoFacingDirection;
        /// <summary>
        /// Both velocities belong to Step, which needs them again in the next frame; without them
        /// each frame would start from rest.
        /// </summary>
        public Vector4 VelocityRotation;
        public Vector4 VelocityPosition;

        /// <summary>Whom it fires at, by round.</summary>
        public readonly List<long> FocusPerRound = new();

        /// <summary>Holds the model, and is what moves.</summary>
        public required SceneObject ShipObject;
        public bool IsDoingUniqueMovement;
        public bool IsDoingUniqueFacing;
        public bool IsDead;
        public bool IsPlayer;

        /// <summary>-1 while nobody knows.</summary>
        public int RoundWhereShipDies = -1;
        public int TempHP;
        public Routine? RandomMovementRoutine;

        public Vector3 CurrentPosition
        {
            get => ShipObject.Transform.Position;
            set => ShipObject.Transform.Position = value;
        }
    }
}
