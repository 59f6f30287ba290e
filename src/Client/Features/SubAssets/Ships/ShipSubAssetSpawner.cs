/*
 * Connects a ship to the SubAssetSpawner beside it, by turning game events, hits and health into
 * conditions and asking for a new look at them. Expect or Setup names the ship first, because most
 * handlers compare its id with that in the event. Setup makes the first look; later an event
 * triggers its condition, or a hit updates the health conditions, and Reevaluate passes the change
 * on. The conditions are made once and registered when Spawner is first used, so both components
 * work on the same objects.
 */
using System.Collections.Generic;
using System.Linq;
using ShipConditions;
using MinigameEvents = Vantro.Orvex.Minigames.Game.MinigameEvents;

namespace Vantro.Orvex.SubAssets;

/// <summary>Adds to a ship what shows how it is and what it does: smoke and flames where it is damaged, a beam while it mines, a shine when it has become better.</summary>
public class ShipSubAssetSpawner : Behaviour
{
    static readonly GameEvents[] _hits = [GameEvents.BATTLE_ENERGY_WEAPON_HIT, GameEvents.BATTLE_KINETIC_WEAPON_HIT, GameEvents.BATTLE_SHIP_HEAVY_DAMAGE];

    readonly HealthCondition[] _healths = [new DamageLight(), new NotDamageLight(), new DamageHeavy(), new NotDamageHeavy(), new ShieldDestroyed()];

    /// <summary>
    /// Nothing here triggers these. They are asked during EvaluateAll, so a change in one shows at
    /// the next look, for example after a hit or when a section is entered.
    /// </summary>
    readonly SpawnCondition[] _states =
    [
        new Moving(), new Warping(), new IsInstantWarping(), new IsMining(), new IsCloaking(), new NotCloaking(), new Defeated(), new NotDefeated(),
        new InBattle(), new InStarbase(), new InBattleReport(), new NotInBattleReport(), new InChallengeLadder(), new NotInChallengeLadder(), new InMinigame(),
        new InScanning(), new NotInScanning(), new InShipConstruction(), new InShipCosmeticsManagement(), new InShipCosmeticsPreview(),
        new InShipKitOut(), new Hologram(), new ShipConditions.UnderConstruction(), new ChallengeDefeated()
    ];

    readonly Dictionary<GameEvents, IShipSpawnTriggerable> _triggers = new()
    {
        [GameEvents.VFX_SHIP_REVEAL_LIGHTS] = new ShipRevealLights(),
        [GameEvents.VFX_SHIP_REVEAL_ENGINES] = new ShipRevealEngines(),
        [GameEvents.SHIPMANAGEMENT_UPGRADE_LEVEL_UP_SHIP_SUCCESS_VFX] = new ShipLevelUp(),
        [GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_SUCCESS_VFX] = new ShipTierUp(),
        [GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_SUCCESS_VFX] = new ShipTierUpInProgress(),
        [GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_SUCCESS_VFX] = new ShipComponentUpgrade(),
        [GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_READY_TO_TIER_UP_VFX] = new ShipTierUpReady(),
        [GameEvents.SHIPMANAGEMENT_STATUS_SHIP_CLOAKING_SHOWING_UP] = new NotInCloakingPreview(),
        [GameEvents.BATTLE_SHIP_DISABLED_DELAYED] = new DelayedDead(),
        [GameEvents.BATTLEREPORT_VFX_SHIP_LEVEL_UP] = new BattleReportLevelup(),
        [GameEvents.BATTLEREPORT_VFX_SHIP_DESTROYED] = new BattleReportDefeated(),
        [GameEvents.BATTLEREPORT_VFX_SHIP_DAMAGED] = new BattleReportDamaged(),
        [GameEvents.MINIGAMES_VFX_MISSED_SHOT] = new MinigameMissedShot(),
        [GameEvents.MINIGAMES_VFX_SHIP_DEFEATED] = new MinigameShipDefeated()
    };

    /// <summary>The ship's targets in the minigame, which have no game event.</summary>
    readonly GenericTriggeredEvent[] _targets =
        [new MinigameFirstTargetDestroyed(), new MinigameSecondTargetDestroyed(), new MinigameThirdTargetDestroyed(), new MinigameFourthTargetDestroyed()];

    SubAssetSpawner? _spawner;
    long _shipId;

    /// <summary>
    /// The cleanup event has no condition of its own and is added here to be heard. OnShipEvent
    /// finds nothing for it in _triggers and resets ShipTierUpReady instead.
    /// </summary>
    IEnumerable<GameEvents> Events => _triggers.Keys.Append(GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_CLEANUP_VFX);

    /// <summary>The ship may be told how it is before it has ever been active.</summary>
    SubAssetSpawner Spawner
    {
        get
        {
            // Set up once: a second pass would subscribe the VFX holder again, and it would hear
            // of each piece twice.
            if (_spawner != null)
                return _spawner;

            _spawner = GetComponent<SubAssetSpawner>()!;
            _spawner.VFXPoolType = VFXPool.VFXPoolType.Ship;
            foreach (var state in _states.OfType<FleetCondition>())
                state.ShipFxHandle = GetComponent<ShipFxHandle>();
            _spawner.OnAssetSpawned += GetComponentInChildren<ShipVFXHolder>(true)!.OnAssetSpawned;
            // The spawner files each under its full type name, which is what groups list. Of full
            // names beginning with ShipConditions.In a group needs one to be true; its other
            // conditions must all hold.
            foreach (var condition in _healths.Concat<ISpawnCondition>(_states).Concat(_triggers.Values).Concat(_targets))
                _spawner.AddPossibleCondition(condition);
            return _spawner;
        }
    }

    protected override void OnEnabled()
    {
        foreach (var happened in Events)
            happened.Subscribe(OnShipEvent);
        foreach (var hit in _hits)
            hit.Subscribe(OnHit);
        Hear(ref MinigameEvents.AimTargetDestroyedEvent, TriggerMinigameTargetDestroyed);
        Hear(ref SectionManager.Entering, OnEnterSection);
    }

    protected override void OnDisabled()
    {
        foreach (var happened in Events)
            happened.Unsubscribe(OnShipEvent);
        foreach (var hit in _hits)
            hit.Unsubscribe(OnHit);
    }

    /// <param name="health">From 0 to 1.</param>
    public void Setup(long shipId, double health)
    {
        // Id and health go in before the look, so that it already sees them. Shields count as full
        // until a hit tells otherwise. While the spawner is NotInitialized the look is a startup
        // one, which also brings groups without conditions.
        Expect(shipId);
        SetHealth(health, 1);
        Spawner.EvaluateAll(Spawner.ActiveState == SubAssetSpawner.States.NotInitialized);
    }

    /// <summary>Listens to what happens to a ship that can't be seen yet.</summary>
    public void Expect(long shipId)
    {
        // The same ship keeps its triggers, so what was heard between Expect and Setup still
        // counts.
        if (shipId == _shipId)
            return;

        _shipId = shipId;
        foreach (var happened in _triggers.Values.OfType<GenericTriggeredEvent>().Concat(_targets))
            happened.Reset();
    }

    static long? ShipOf(object? data) => data switch
    {
        long id => id,
        AttackData { TargetedShip: { } ship } => ship.ShipId,
        _ => null
    };

    void OnShipEvent(HashedGameEvent happened, object? data)
    {
        _triggers.TryGetValue(happened.GameEvent, out var condition);
        // A null from ShipOf equals no id, so events with other data are dropped. Conditions of
        // type GenericAlwaysTriggeredOneShotEvent react whatever ship is named; the cleanup event
        // has a null condition and is checked.
        if (condition is not GenericAlwaysTriggeredOneShotEvent && ShipOf(data) != _shipId)
            return;

        if (condition != null)
            condition.Trigger();
        else
            _triggers.Values.OfType<ShipTierUpReady>().First().Reset();
        if (condition is GenericAlwaysTriggeredOneShotEvent)
            Spawner.EvaluateAll(false);
        else
            Reevaluate();
    }

    void OnHit(HashedGameEvent happened, object? data)
    {
        // The pattern also drops a maximum health of zero, by which the next step would divide.
        if (data is not AttackData { TargetedShip: { MaxShipHealth: > 0 } ship } || ship.ShipId != _shipId)
            return;

        // 250 of 1000 health gives 0.25; the cast comes before the division to keep the fraction.
        // A ship without shields gets 1, since 0 would pass for shields that were shot away.
        SetHealth((double)ship.ShipHealth / ship.MaxShipHealth, ship.MaxShipShields > 0 ? (double)ship.ShipShields / ship.MaxShipShields : 1);
        Reevaluate();
    }

    void TriggerMinigameTargetDestroyed(long shipId, int aimTargetId, int destroyedTargetsCount)
    {
        if (shipId != _shipId)
            return;

        // Ids 2 to 4 pick places 1 to 3; any other id, such as 1, 0 or 7, picks the first target.
        _targets[aimTargetId is > 1 and <= 4 ? aimTargetId - 1 : 0].Trigger();
        Reevaluate();
    }

    /// <summary>Some effects belong to one section.</summary>
    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
            Reevaluate();
        return CheckFeedback.Ignore;
    }

    void SetHealth(double health, double shields)
    {
        foreach (var condition in _healths)
            condition.OnUpdate(health, shields);
    }

    /// <summary>A ship that was only announced shows nothing yet.</summary>
    void Reevaluate()
    {
        if (Spawner.ActiveState != SubAssetSpawner.States.NotInitialized)
            Spawner.EvaluateAll(false);
    }
}
