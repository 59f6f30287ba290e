using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Notifications;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Abilities;

/// <summary>What ships do on command: activated_ability_specs.xml says what it costs and does. Price, duration and target follow from here alone.</summary>
internal sealed class ShipAbilities : IPlayerState
{
    private const int OwnSide = 1;
    private const string DeployedFleet = "DeployedFleet";

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly FleetOrders _orders;
    private readonly DeployedFleets _fleets;
    private readonly Ships _ships;
    private readonly StatusEffects _effects;
    private readonly ResourceStock _resources;
    private readonly Notices _notices;
    private readonly ResearchLevels _research;
    private readonly Starbases _starbases;
    private readonly Timetable _timetable;
    private readonly AccountBook _accounts;
    private readonly PvpBands _bands;
    private readonly Diplomacy _diplomacy;
    private readonly Dictionary<long, ActivatedAbilitySpec> _specs;
    private readonly StaticSyncHullSpecsResponse _hulls;

    public ShipAbilities(
        Database database, ServerClock clock, FleetOrders orders, DeployedFleets fleets, Ships ships, StatusEffects effects, ResourceStock resources, Notices notices,
        ResearchLevels research, Starbases starbases, AccountBook accounts, PvpBands bands, Diplomacy diplomacy, Timetable timetable, StaticTables tables)
    {
        (_database, _clock, _orders, _fleets, _ships, _effects, _resources, _notices) = (database, clock, orders, fleets, ships, effects, resources, notices);
        (_research, _starbases, _accounts, _bands, _diplomacy, _timetable) = (research, starbases, accounts, bands, diplomacy, timetable);
        _specs = tables.Get<StaticSyncActivatedAbilitySpecsResponse>().Spec.ToDictionary(spec => spec.Id);
        _hulls = tables.Get<StaticSyncHullSpecsResponse>();
        _database.Table("ability_rest (ship int, ability int, ends int, primary key (ship, ability)) without rowid");
    }

    /// <param name="targetId">The fleet to use it on; any other number means the ship's own.</param>
    /// <returns>What the client takes for the result.</returns>
    public JsonObject Use(Player player, long fleetId, long abilityId, long targetId)
    {
        var use = Check(player, fleetId, abilityId, targetId);
        Pay(use);
        return Describe(use, TakeEffect(use));
    }

    public void AddTo(GameReply reply, Player player)
    {
        var now = StatusEffects.Seconds(_clock.Now);
        reply.Json["my_skill_data"] = _ships.FleetsOf(player).SelectMany(_ships.In).ToJsonMap(ship => ship.Id, ship => new JsonObject
        {
            ["cooldowns"] = _database.All($"select ability, ends from ability_rest where ship = {ship.Id} and ends > {now}", row => (Ability: row.GetInt64(0), Ends: row.GetInt64(1)))
                .ToJsonMap(rest => rest.Ability, rest => rest.Ends),
        });
    }

    private Usage Check(Player player, long fleetId, long abilityId, long targetId)
    {
        var fleet = _orders.Deployed(player, fleetId);
        var ship = _ships.In(fleet.Id)[0];
        var hull = _hulls.HullSpecs[ship.Hull];
        if (!_specs.TryGetValue(abilityId, out var ability) || !hull.ActivatedAbilitiesIds.Contains(abilityId)
            || hull.AbilityUnlockResearchIds.TryGetValue(abilityId, out var project) && _research.Of(player, project) == 0)
        {
            throw OrderRefused.CantDo();
        }

        var now = _clock.Now;
        if (fleet.State is not (DeployedFleetState.Idle or DeployedFleetState.Moving) || RestsUntil(ship.Id, ability) > StatusEffects.Seconds(now))
        {
            throw OrderRefused.NotNow();
        }

        var bonus = ability.AbilityType == ActivatedAbilityType.Cloaking ? _ships.ShareOf(ship, ClientModifierType.ModSkillCloakingDuration) : 0;
        return new Usage(player, fleet, ship, ability, FindTarget(player, fleet, ability, targetId), now, bonus);
    }

    private void Pay(Usage use)
    {
        if (!_resources.TryPay(use.Player, new Dictionary<long, long> { [use.Ability.CostId] = use.Cost }))
        {
            throw OrderRefused.CantPay();
        }

        _database.Run($"insert or replace into ability_rest (ship, ability, ends) values ({use.Ship.Id}, {(int)use.Ability.AbilityType}, {StatusEffects.Seconds(use.Rested)})");
    }

    /// <returns>The fleets that something has changed for.</returns>
    private List<FleetInSpace> TakeEffect(Usage use)
    {
        var (ability, target) = (use.Ability, use.Target);
        if ((StatusEffectType)ability.StatusEffect == StatusEffectType.NoEffect)
        {
            return [];
        }

        var reached = ability.AbilityType == ActivatedAbilityType.SystemWideBuff ? _fleets.In(target.Instance, target.System).FindAll(other => other.Owner == use.Player.Id) : [target];
        foreach (var fleet in reached)
        {
            _effects.Put(fleet.Id, (StatusEffectType)ability.StatusEffect, use.Ends);
            _fleets.Save(fleet);
        }

        if (ability.AbilityType == ActivatedAbilityType.Cloaking)
        {
            _fleets.Show(target);
            _timetable.Set<CloakOpens>(target.Id, use.Ends);
        }

        if (target.Id != use.Fleet.Id)
        {
            TellOwner(use);
        }

        return reached;
    }

    private JsonObject Describe(Usage use, List<FleetInSpace> reached)
    {
        return new JsonObject
        {
            ["cooldown"] = Until(use.Rested, use.Ship.Id, "activated_ability_type", (int)use.Ability.AbilityType),
            ["targeted_fleets_status_effects"] = new JsonArray([.. reached.Select(fleet => Until(EndFor(fleet, use), fleet.Id, "status_effect", use.Ability.StatusEffect))]),
            ["ability_data"] = use.Ability.AbilityType == ActivatedAbilityType.DeepScan ? new JsonArray(Scan(_hulls.HullSpecs[use.Ship.Hull], use.Target)) : [],
        };

        static JsonObject Until(DateTime end, long entity, string what, long kind) =>
            new() { ["entity_id"] = entity, ["entity_type"] = DeployedFleet, [what] = kind, ["expiry_date"] = StatusEffects.Seconds(end) };
    }

    /// <summary>Where the owner of a fleet lives. A ship of a higher grade than the one that scans it keeps that to itself.</summary>
    private JsonObject Scan(HullSpec scanner, FleetInSpace target)
    {
        var isSeen = _hulls.HullSpecs[_ships.In(target.Id)[0].Hull].Grade <= scanner.Grade;
        return new JsonObject
        {
            ["entity_id"] = target.Id, ["entity_type"] = DeployedFleet, ["successful"] = isSeen,
            ["deep_scan_response"] = new JsonObject { ["starbase_system_id"] = isSeen ? _starbases.SystemOf(target.Owner) : -1 },
        };
    }

    private void TellOwner(Usage use) => _notices.Tell(use.Target.Owner, new Notification
    {
        ProducerType = NotificationProducerType.ShipAbility,
        ShipAbilityParams = new Notification.Types.ShipAbilityParams
        {
            UserId = use.Player.Id, TargetFleetId = use.Target.Id, Duration = (long)Math.Ceiling((EndFor(use.Target, use) - use.Now).TotalSeconds),
            AbilityType = use.Ability.TargetCode == OwnSide ? NotificationShipAbilityType.NotificationShipAbilityShipSupported : NotificationShipAbilityType.NotificationShipAbilityShipDebuffed,
        },
    });

    /// <summary>Somebody else may have given the fleet more of it before.</summary>
    private DateTime EndFor(FleetInSpace fleet, Usage use) => _effects.EndOf(fleet.Id, (StatusEffectType)use.Ability.StatusEffect) ?? use.Ends;

    private long RestsUntil(long ship, ActivatedAbilitySpec ability) =>
        _database.One($"select ends from ability_rest where ship = {ship} and ability = {(int)ability.AbilityType}", row => row.GetInt64(0));

    private FleetInSpace FindTarget(Player player, FleetInSpace fleet, ActivatedAbilitySpec ability, long targetId)
    {
        if (ability.AbilityType is ActivatedAbilityType.Cloaking or ActivatedAbilityType.SystemWideBuff)
        {
            return fleet;
        }

        if (_fleets.Find(targetId) is not { Type: DeployedFleetType.Player } target || target.Id == fleet.Id || target.Instance != fleet.Instance || target.System != fleet.System
            || target.State is not (DeployedFleetState.Idle or DeployedFleetState.Moving or DeployedFleetState.Docked)
            || target.Owner != player.Id && _effects.Has(target.Id, StatusEffectType.Cloaked))
        {
            throw OrderRefused.TargetGone();
        }

        if (ability.TargetCode == OwnSide)
        {
            return target;
        }

        // Nobody harms their own fleets, nor those that they may not attack.
        if (target.Owner == player.Id)
        {
            throw OrderRefused.TargetGone();
        }

        if ((StatusEffectType)ability.StatusEffect == StatusEffectType.NoEffect)
        {
            return target;
        }

        var owner = _accounts.Find(target.Owner)!;
        return _diplomacy.Forbids(player, owner) ? throw OrderRefused.Friends() : _bands.MayAttack(player, owner, target) ? target : throw OrderRefused.LevelsApart();
    }

    /// <summary>One use of an ability. Ships of a higher tier pay, rest and last differently.</summary>
    /// <param name="Bonus">By how much longer it lasts, as a share.</param>
    private sealed record Usage(Player Player, FleetInSpace Fleet, Ship Ship, ActivatedAbilitySpec Ability, FleetInSpace Target, DateTime Now, double Bonus)
    {
        public int Cost => ByTier(Ability.BaseCost, Ability.CostTierMultiplier);

        public DateTime Rested => Now.AddSeconds(ByTier(Ability.Cooldown, Ability.CooldownTierMultiplier));

        public DateTime Ends => Now.AddSeconds(ByTier(Ability.Duration, Ability.DurationTierMultiplier) * (1 + Bonus));

        private int ByTier(int value, int perTier) => Math.Max(0, value + perTier * (Ship.Tier - 1));
    }
}
