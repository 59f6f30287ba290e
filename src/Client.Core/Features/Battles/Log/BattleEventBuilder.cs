using System;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// Reads the log of a battle, a flat list of texts. Some numbers open and close rounds, shots and abilities; what any other text
/// means depends on how many came since. An entry that can't be read is left out, and the rest stays.
/// </summary>
sealed class BattleEventBuilder(BattleResult result)
{
    const string START_ROUND = "-96";
    const string END_ROUND = "-97";
    const string START_SUB_ROUND = "-90";
    const string END_SUB_ROUND = "-89";
    const string START_ATTACK = "-98";
    const string END_ATTACK = "-99";
    const string ATTACK_CHARGE = "-95";
    const string OFFICER_ABILITIES_FIRING = "-93";
    const string OFFICER_ABILITIES_FIRED = "-94";
    const string OFFICER_ABILITY_START = "-91";
    const string OFFICER_ABILITY_END = "-92";
    const string OFFICER_ABILITIES_APPLIED_START = "-88";
    const string OFFICER_ABILITIES_APPLIED_END = "-87";
    const string OFFICER_ABILITY_APPLIED_START = "-86";
    const string OFFICER_ABILITY_APPLIED_END = "-85";
    const string FORBIDDEN_TECH_BUFFS_APPLIED_START = "-84";
    const string FORBIDDEN_TECH_BUFFS_APPLIED_END = "-83";
    const string FORBIDDEN_TECH_BUFF_APPLIED_START = "-82";
    const string FORBIDDEN_TECH_BUFF_APPLIED_END = "-81";

    BattleLog _log = new(0);
    BattleSubRound? _subRound;
    BattleAttack _attack = new();
    BattleAbilityEvent? _ability;
    long _shipId;

    // How many values came, and what the first of them is.
    int _position;
    Mode _mode;

    // Abilities stand between the names of their ships.
    bool _isInAbility;

    enum Mode
    {
        Attack, Charge, Ships
    }

    public static BattleLog Read(BattleResult result)
    {
        var builder = new BattleEventBuilder(result);
        return builder.Read(result.BattleLog ?? []);
    }

    BattleLog Read(string[] entries)
    {
        _log = new BattleLog(entries.Count(static entry => entry == START_ROUND));
        foreach (var entry in entries)
            Read(entry);
        return _log;
    }

    void Read(string entry)
    {
        switch (entry)
        {
            case START_ROUND:
                _log.NewRound();
                _subRound = null;
                break;
            case START_SUB_ROUND:
                _subRound = _log.BattleRounds.LastOrDefault()?.NewSubRound();
                break;
            case END_ROUND or END_SUB_ROUND or START_ATTACK or OFFICER_ABILITY_END:
                break;

            case ATTACK_CHARGE:
                Begin(Mode.Charge);
                break;
            case END_ATTACK:
                _subRound?.RoundEvents.Add(Complete(_attack));
                _attack = new BattleAttack();
                Begin(Mode.Attack);
                break;

            case OFFICER_ABILITIES_FIRING or OFFICER_ABILITIES_APPLIED_START or FORBIDDEN_TECH_BUFFS_APPLIED_START:
                Begin(Mode.Ships);
                break;
            case OFFICER_ABILITIES_FIRED or OFFICER_ABILITIES_APPLIED_END or FORBIDDEN_TECH_BUFFS_APPLIED_END:
                Begin(Mode.Attack);
                break;

            // What only fires is told again when it takes effect.
            case OFFICER_ABILITY_START or OFFICER_ABILITY_APPLIED_START:
                BeginAbility(new OfficerEvent { ShipId = _shipId });
                break;
            case FORBIDDEN_TECH_BUFF_APPLIED_START:
                BeginAbility(new ForbiddenTechEvent { ShipId = _shipId });
                break;
            case OFFICER_ABILITY_APPLIED_END or FORBIDDEN_TECH_BUFF_APPLIED_END:
                if (_ability != null)
                    _subRound?.RoundEvents.Add(_ability);
                (_ability, _isInAbility, _position) = (null, false, 0);
                break;

            default:
                ReadValue(entry);
                _position++;
                break;
        }
    }

    void Begin(Mode mode) => (_mode, _position, _isInAbility) = (mode, 0, false);

    void BeginAbility(BattleAbilityEvent ability) => (_ability, _position, _isInAbility) = (ability, 0, true);

    void ReadValue(string text)
    {
        if (_isInAbility)
            ReadAbility(text);
        else if (_mode == Mode.Ships && _position == 0)
            _shipId = ToLong(text);
        else if (_mode == Mode.Charge && _position == 0)
            _attack.ChargePercentage = ToFloat(text);
        else
            ReadAttack(text);
    }

    void ReadAbility(string text)
    {
        if (_ability == null)
            return;
        switch (_position)
        {
            case 0: _ability.AbilityOwnerId = ToLong(text); break;
            case 1: _ability.AbilityId = ToLong(text); break;
            case 2: _ability.AbilityValue = text.Length == 0 ? 0 : ToFloat(text); break;
        }
    }

    void ReadAttack(string text)
    {
        switch (_position)
        {
            case 0: _attack.AttackingShip = ToLong(text); break;
            case 1: _attack.WeaponID = ToLong(text); break;
            case 2: _attack.TargetShip = ToLong(text); break;
            case 3: _attack.Accuracy = ToFloat(text); break;
            case 4: _attack.Dodge = ToFloat(text); break;
            case 5: _attack.ShotHit = text == "1"; break;
            case 6: _attack.IsCritical = text == "1"; break;
            case 7: _attack.HPDamage = (long)ToFloat(text); break;
            case 8: _attack.RemainingHP = (long)ToFloat(text); break;
            case 9: _attack.ShieldDamage = (long)ToFloat(text); break;
            case 10: _attack.RemainingShield = (long)ToFloat(text); break;
            case 11: _attack.MitigatedDamage = (long)ToFloat(text); break;
            case 12: _attack.QuarrantDamage = (long)ToFloat(text); break;
            case 13: _attack.MitigatedQuarrantDamage = (long)ToFloat(text); break;
        }
    }

    /// <summary>Adds whose ships they are.</summary>
    BattleAttack Complete(BattleAttack attack)
    {
        var (attacker, target) = (result.InitiatorFleetData, result.TargetFleetData);
        if (attacker?.ShipIds?.Contains(attack.AttackingShip) != true)
            (attacker, target) = (target, attacker);

        attack.FleetId = attacker?.GetFleetIdForShip(attack.AttackingShip) ?? -1;
        attack.UserId = attacker?.GetUserIdForFleet(attack.FleetId) ?? "";
        attack.AttackingHullId = FindHull(attacker, attack.AttackingShip);
        attack.TargetHullId = FindHull(target, attack.TargetShip);
        return attack;
    }

    static long FindHull(FleetData? side, long shipId)
    {
        var index = side?.ShipIds == null ? -1 : Array.IndexOf(side.ShipIds, shipId);
        return index >= 0 && index < side?.HullIds?.Length ? side.HullIds[index] : 0;
    }

    static long ToLong(string text)
    {
        if (!long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value))
            Debug.LogError("Could not parse");
        return value;
    }

    static float ToFloat(string text)
    {
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
            Debug.LogError("Could not parse");
        return value;
    }
}
