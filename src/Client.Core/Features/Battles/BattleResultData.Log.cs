using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>The lines of the log: a title for each round, then what happened in it.</summary>
public partial class BattleResultData
{
    List<BattleLogEntry>? _battleLogEntries;

    // Ships whose shield is gone, or that never had one: a shield is lost once.
    HashSet<long>? _shipsWithoutShield;
    long _hardestHit;

    public List<BattleLogEntry> BattleLogEntries => GetBattleLogEntries();

    public List<BattleLogEntry> GetBattleLogEntries()
    {
        if (_battleLogEntries != null)
            return _battleLogEntries;

        var rounds = BattleResult.GetBattleLog().BattleRounds;
        _battleLogEntries = new List<BattleLogEntry>(rounds.Count);
        _shipsWithoutShield = [.. FindUnshielded(BattleResult.InitiatorFleetData), .. FindUnshielded(BattleResult.TargetFleetData)];
        _hardestHit = rounds.SelectMany(static round => round.SubRounds).SelectMany(static subRound => subRound.RoundEvents).OfType<BattleAttack>()
            .Select(static attack => attack.ShieldDamage + attack.HPDamage + attack.MitigatedDamage).DefaultIfEmpty().Max();
        // The first hit on a ship tells best how it came.
        Dictionary<long, (long Hull, long Shield)> left = [];
        foreach (var hit in rounds.SelectMany(static round => round.SubRounds).SelectMany(static subRound => subRound.RoundEvents).OfType<BattleAttack>().Where(static attack => !attack.IsCharging))
            left.TryAdd(hit.TargetShip, (hit.RemainingHP + hit.HPDamage, hit.RemainingShield + hit.ShieldDamage));
        for (var i = 0; i < rounds.Count; i++)
        {
            Add(BattleActionType.RoundTitle, new BattleRoundDivider { RoundNumber = i + 1, MaxRounds = rounds.Count, Own = ConditionOf(_playerFleet, left), Other = ConditionOf(_targetFleet, left) }, true);
            foreach (var battleEvent in rounds[i].SubRounds.SelectMany(static subRound => subRound.RoundEvents))
            {
                if (battleEvent is BattleAttack attack)
                {
                    AddAttack(attack);
                    if (!attack.IsCharging)
                        left[attack.TargetShip] = (attack.RemainingHP, attack.RemainingShield);
                }
                else if (battleEvent is BattleAbilityEvent ability)
                    AddAbility(ability);
            }
        }

        return _battleLogEntries;
    }

    /// <param name="left">Of the ships that are hit. The others stay as they came.</param>
    static SideCondition ConditionOf(FleetData side, Dictionary<long, (long Hull, long Shield)> left)
    {
        return new SideCondition(Share(side.InitialShipHps, side.MaxShipHps, static ship => ship.Hull), Share(side.InitialShipShps, side.MaxShipShps, static ship => ship.Shield));

        float? Share(long[]? before, long[]? whole, Func<(long Hull, long Shield), long> part) => whole?.Sum() is > 0 and var all && before?.Length == side.ShipIds?.Length
            ? Math.Clamp(side.ShipIds!.Select((ship, index) => left.TryGetValue(ship, out var now) ? Math.Max(part(now), 0) : before![index]).Sum() / (float)all, 0, 1) : null;
    }

    static IEnumerable<long> FindUnshielded(FleetData side) =>
        (side?.ShipIds ?? []).Where((_, index) => index < side?.InitialShipShps?.Length && side.InitialShipShps[index] <= 0);

    /// <summary>Names the ship by its hull, or by its id when that isn't known.</summary>
    static long GetShipName(BattleFleet fleet, long shipId) => FindHullName(fleet, shipId) ?? -shipId;

    static long? FindHullName(BattleFleet fleet, long shipId) =>
        fleet.IsASB ? null : fleet.DeployedFleetData?.Ships?.FirstOrDefault(ship => ship.Id == shipId)?.Hull?.IdRefs?.LocaId;

    void Add(BattleActionType type, IBattleActionData data, bool isPlayers) => _battleLogEntries?.Add(new BattleAction(type, data, isPlayers));

    BattleFleet? FindFleet(long shipId) => PlayerFleets.Concat(TargetFleets).FirstOrDefault(fleet => fleet.ShipLayout?.Contains(shipId) == true);

    void AddAttack(BattleAttack attack)
    {
        if (FindFleet(attack.AttackingShip) is not { } attacker || FindFleet(attack.TargetShip) is not { } target)
            return;

        var (attackerName, targetName) = (GetShipName(attacker, attack.AttackingShip), GetShipName(target, attack.TargetShip));
        if (attack.IsCharging)
        {
            Add(BattleActionType.ChargingWeapons, With(new BattleActionChargeWeaponsData
            {
                AttackerShipLocaId = attackerName, TargetShipLocaId = targetName, ShipLocaId = targetName, ChargePercentage = attack.ChargePercentage
            }, attacker, target), attacker.IsAlliedToPlayer);
            return;
        }

        var goesOn = _battleLogEntries?[^1] is BattleAction { ActionData: BattleActionAttackData before } && before.AttackerShipLocaId == attackerName && before.TargetShipLocaId == targetName
            && before.AttackerUserProfile == attacker.UserData && before.TargetUserProfile == target.UserData;
        Add(BattleActionType.Attack, With(new BattleActionAttackData
        {
            HardestHit = _hardestHit, GoesOn = goesOn,
            AttackerShipLocaId = attackerName, TargetShipLocaId = targetName, CriticalHit = attack.IsCritical,
            ShieldDamageTaken = attack.ShieldDamage, HullDamageTaken = attack.HPDamage, QuarrantDamageTaken = attack.QuarrantDamage,
            MitigatedDamage = attack.MitigatedDamage, MitigatedQuarrantDamage = attack.MitigatedQuarrantDamage
        }, attacker, target), attacker.IsAlliedToPlayer);

        if (attack.RemainingShield <= 0 && _shipsWithoutShield?.Add(attack.TargetShip) == true)
            AddLoss(BattleActionType.ShieldDepleted);
        if (attack.RemainingHP <= 0)
            AddLoss(BattleActionType.CombatantDestroyed);

        // Whose ship it is comes first.
        void AddLoss(BattleActionType type)
        {
            var loss = With(new BattleActionShipData { ShipLocaId = targetName }, attacker, target);
            (loss.AttackerUserProfile, loss.TargetUserProfile) = (target.UserData, attacker.UserData);
            Add(type, loss, !attacker.IsAlliedToPlayer);
        }
    }

    static T With<T>(T data, BattleFleet attacker, BattleFleet target) where T : IBattleActionData
    {
        (data.IsAttackerArmadaMember, data.IsTargetArmadaMember) = (attacker.IsArmadaFleet, target.IsArmadaFleet);
        (data.AttackerUserProfile, data.TargetUserProfile) = (attacker.UserData, target.UserData);
        (data.AttackerAllianceProfile, data.TargetAllianceProfile) = (attacker.AsbAllianceProfile, target.AsbAllianceProfile);
        return data;
    }

    void AddAbility(BattleAbilityEvent ability)
    {
        // What a fleet has from its start on is no news.
        if (_specService.GetBuffSpec(ability.AbilityId, false) is not { } buff || buff.TriggerCode == (int)BuffTrigger.SelfLaunch
            || FindFleet(ability.ShipId) is not { } fleet)
            return;

        ability.ShipLocaId = GetShipName(fleet, ability.ShipId);
        (ability.AttackerUserProfile, ability.IsAttackerArmadaMember) = (fleet.UserData, fleet.IsArmadaFleet);
        if (ability is OfficerEvent officerEvent && _specService.GetOfficerSpec(ability.AbilityOwnerId) == null && _specService.GetHull(ability.AbilityOwnerId) != null)
            officerEvent.AbilityType = OfficerEvent.AbilityTypeEnum.Ship;
        Add(ability is OfficerEvent ? BattleActionType.OfficerAbility : BattleActionType.ForbiddenTechAbility, ability, fleet.IsAlliedToPlayer);
    }
}
