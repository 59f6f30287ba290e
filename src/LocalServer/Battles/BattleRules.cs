using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Battles;

/// <summary>
/// Plays a fight out, round by round: each ship in its turn fires what is charged. A hit loses what its target wards off, then it wears down the
/// shield, and what is left of it the hull. Each kind of ship hits another one harder, and a third one less.
/// </summary>
internal sealed class BattleRules
{
    private readonly Mitigation _mitigation;
    private readonly int _maxRounds;
    private readonly int _roundsBeforeHaste;
    private readonly double _haste;
    private readonly Dictionary<(HullType Own, HullType Other), double> _edges;

    public BattleRules(Mitigation mitigation, StaticTables tables)
    {
        var rules = tables.Get<StaticSyncBattleConfResponse>().BattleConfig.Static;
        (_mitigation, _maxRounds, _roundsBeforeHaste, _haste) = (mitigation, (int)rules["MaxRounds"], (int)rules["RoundsBeforeHaste"], rules["HasteEachRound"]);
        _edges = tables.Get<StaticSyncThreatConfResponse>().ThreatConfig.ShipTypeModifier.SelectMany(static own => own.OpponentHullModifiers, static (own, other) =>
            (Kinds: ((HullType)own.PlayerHullType, (HullType)other.Key), Edge: 1 / Math.Sqrt(other.Value))).ToDictionary(static pair => pair.Kinds, static pair => pair.Edge);
    }

    /// <summary>The fighters keep what is left of them. When nobody is destroyed, whoever was attacked has held out.</summary>
    public BattleCourse Fight(IReadOnlyList<Fighter> initiators, IReadOnlyList<Fighter> targets, Random dice)
    {
        var log = new BattleLog();
        var turns = initiators.Concat(targets).OrderBy(fighter => fighter.Figures.Initiative).ToList();
        var round = 0;
        while (round < _maxRounds && initiators.Any(fighter => fighter.IsAlive) && targets.Any(fighter => fighter.IsAlive))
        {
            round++;
            log.BeginRound();
            foreach (var fighter in turns.Where(fighter => fighter.IsAlive))
            {
                var enemies = initiators.Contains(fighter) ? targets : initiators;
                log.BeginTurn();
                UseTalents(fighter, enemies, round, dice, log);
                TakeTurn(fighter, enemies, round, dice, log);
                log.FinishTurn();
            }

            log.FinishRound();
        }

        return new BattleCourse(!targets.Any(fighter => fighter.IsAlive), initiators.Contains(turns[0]), round, log.Lines);
    }

    /// <summary>Talents that last for some rounds are tried in the first one, the others anew in each.</summary>
    private static void UseTalents(Fighter fighter, IReadOnlyList<Fighter> enemies, int round, Random dice, BattleLog log)
    {
        foreach (var talent in fighter.Talents)
        {
            var rounds = talent.Buff.Attributes?.NumRounds ?? 0;
            if ((rounds == 0 || round == 1) && dice.NextDouble() < talent.Chance)
            {
                log.Talent(fighter, talent);
                foreach (var ship in talent.IsAgainstEnemies ? enemies.Where(static enemy => enemy.IsAlive) : [fighter])
                {
                    ship.Feel(talent, round + Math.Max(0, rounds - 1));
                }
            }
        }
    }

    private void TakeTurn(Fighter fighter, IReadOnlyList<Fighter> enemies, int round, Random dice, BattleLog log)
    {
        foreach (var weapon in fighter.Figures.Weapons)
        {
            var since = round - weapon.WarmUp;
            var charged = since < 0 ? round / (double)weapon.WarmUp : since % weapon.CoolDown == 0 ? 1 : since % weapon.CoolDown / (double)weapon.CoolDown;
            var shots = weapon.Shots + (int)fighter.Effect(ClientModifierType.ModShotsPerAttack, round);
            for (var shot = 0; shot < (charged < 1 ? 1 : shots); shot++)
            {
                // All fire at the weakest.
                if (enemies.Where(enemy => enemy.IsAlive).MinBy(enemy => enemy.Hull + enemy.Shield) is not { } target)
                {
                    return;
                }

                if (charged < 1)
                {
                    log.Charging(fighter, weapon, target, charged);
                }
                else
                {
                    Fire(fighter, weapon, target, round, dice, log);
                }
            }
        }
    }

    private void Fire(Fighter fighter, Weapon weapon, Fighter target, int round, Random dice, BattleLog log)
    {
        var isCritical = dice.NextDouble() < weapon.CriticalChance + fighter.Effect(ClientModifierType.ModCritChance, round);
        var damage = (weapon.LeastDamage + dice.NextDouble() * (weapon.MostDamage - weapon.LeastDamage)) * (isCritical ? weapon.CriticalFactor : 1)
            * _edges.GetValueOrDefault((fighter.Figures.Type, target.Figures.Type), 1)
            * (1 + _haste * Math.Max(0, round - _roundsBeforeHaste)) * Math.Max(0, 1 + fighter.Effect(ClientModifierType.ModAllDamage, round));
        var guard = Math.Max(0, 1 + target.Effect(ClientModifierType.ModAllDefenses, round));
        var through = Math.Max(1, (long)Math.Round(damage * _mitigation.Remaining(target.Figures, weapon, guard)));
        var onShield = Math.Min(target.Shield, through);
        var onHull = Math.Min(target.Hull, through - onShield);
        target.Shield -= onShield;
        target.Hull -= onHull;
        log.Shot(fighter, weapon, target, isCritical, onHull, onShield, Math.Max(0, (long)Math.Round(damage) - through));
    }
}
