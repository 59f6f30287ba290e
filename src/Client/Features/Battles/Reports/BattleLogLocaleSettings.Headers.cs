/*
 * Gives the header texts for five tables of an exported report, with a nested class for each. Each
 * class gets its texts from Export in field initialisers and lists them in its constructor as
 * Headers. C# runs the initialisers before the constructor body, so the texts are there when the
 * array is built. The order in the array sets the columns; the order of the fields has no effect.
 * A new column needs a field, a place in Headers and a value at the same place in the rows.
 */
namespace Vantro.Orvex.Combat;

/// <summary>The first row of each section of an exported report, in the order of its columns.</summary>
public partial class BattleLogLocaleSettings
{
    /// <summary>
    /// These are created with the settings object, so Export is called for every column then and
    /// not when a report is written.
    /// </summary>
    public readonly SummaryHeadersData SummaryHeaders = new();
    public readonly RewardHeadersData RewardHeaders = new();
    public readonly MtaHeadersData MtaHeaders = new();
    public readonly InfoHeadersData InfoHeaders = new();
    public readonly BattleLogHeadersData BattleLogHeaders = new();

    /// <summary>
    /// Sixteen columns, at the indices 0 to 15. The prefix of a key tells the sections apart where
    /// names recur: HullHealth is in InfoHeadersData too, under a key of its own.
    /// </summary>
    public sealed class SummaryHeadersData
    {
        public readonly LocaleTextContext PlayerName = Export("summary_player_name");
        public readonly LocaleTextContext PlayerLevel = Export("summary_player_level");
        public readonly LocaleTextContext BattleOutcome = Export("summary_battle_outcome");
        public readonly LocaleTextContext ShipName = Export("summary_ship_name");
        public readonly LocaleTextContext ShipLevel = Export("summary_ship_level");
        public readonly LocaleTextContext ShipStrength = Export("summary_ship_strength");
        public readonly LocaleTextContext ShipXp = Export("summary_ship_xp");
        /// <summary>
        /// The three officers take the columns 7 to 9, in the order of their numbers.
        /// </summary>
        public readonly LocaleTextContext OfficerOne = Export("summary_officer_one");
        public readonly LocaleTextContext OfficerTwo = Export("summary_officer_two");
        public readonly LocaleTextContext OfficerThree = Export("summary_officer_three");
        /// <summary>
        /// Hull comes before shield, and each health before what remains of it: 10 and 11 for the
        /// hull, 12 and 13 for the shield.
        /// </summary>
        public readonly LocaleTextContext HullHealth = Export("summary_hull_health");
        public readonly LocaleTextContext HullHealthRemaining = Export("summary_hull_health_remaining");
        public readonly LocaleTextContext ShieldHealth = Export("summary_shield_health");
        public readonly LocaleTextContext ShieldHealthRemaining = Export("summary_shield_health_remaining");
        public readonly LocaleTextContext Location = Export("summary_location");
        public readonly LocaleTextContext Timestamp = Export("summary_timestamp");

        /// <summary>
        /// A text left out of this list is still requested but gets no column, and the compiler
        /// doesn't warn of it.
        /// </summary>
        public SummaryHeadersData() => Headers =
        [
            PlayerName, PlayerLevel, BattleOutcome, ShipName, ShipLevel, ShipStrength, ShipXp, OfficerOne, OfficerTwo, OfficerThree, HullHealth,
            HullHealthRemaining, ShieldHealth, ShieldHealthRemaining, Location, Timestamp
        ];

        /// <summary>
        /// There is no setter, but the elements can still be replaced, and each reader gets this
        /// same array and not a copy. Treat it as read only.
        /// </summary>
        public LocaleTextContext[] Headers { get; }
    }

    /// <summary>
    /// Three columns. Two members are shorter than their keys: Leader uses mta_leader_name and
    /// Alliance uses mta_alliance_name.
    /// </summary>
    public sealed class MtaHeadersData
    {
        public readonly LocaleTextContext Name = Export("mta_name");
        public readonly LocaleTextContext Leader = Export("mta_leader_name");
        public readonly LocaleTextContext Alliance = Export("mta_alliance_name");

        /// <summary>
        /// The list holds headers alone, so whoever changes its order has to move the values
        /// beneath them as well.
        /// </summary>
        public MtaHeadersData() => Headers =
        [
            Name, Leader, Alliance
        ];

        public LocaleTextContext[] Headers { get; }
    }

    /// <summary>
    /// The shortest section: Name is column 0 and Amount is column 1.
    /// </summary>
    public sealed class RewardHeadersData
    {
        public readonly LocaleTextContext Name = Export("reward_name");
        public readonly LocaleTextContext Amount = Export("reward_amount");

        public RewardHeadersData() => Headers =
        [
            Name, Amount
        ];

        public LocaleTextContext[] Headers { get; }
    }

    /// <summary>
    /// The widest section, with 31 columns at the indices 0 to 30.
    /// </summary>
    public sealed class InfoHeadersData
    {
        /// <summary>
        /// The member says TargetFleet, the key only info_fleet; it is the key that goes to Export,
        /// so renaming the member changes no text.
        /// </summary>
        public readonly LocaleTextContext TargetFleet = Export("info_fleet");
        public readonly LocaleTextContext Attack = Export("info_attack");
        public readonly LocaleTextContext Defense = Export("info_defense");
        public readonly LocaleTextContext Health = Export("info_health");
        public readonly LocaleTextContext ShipAbility = Export("info_ship_ability");
        public readonly LocaleTextContext CaptainManeuver = Export("info_captain_maneuver");
        /// <summary>
        /// The abilities of the officers take 6 to 8, while the officers themselves take 7 to 9 in
        /// the summary, so an index from one section doesn't fit the other.
        /// </summary>
        public readonly LocaleTextContext OfficerOneAbility = Export("info_officer_one_ability");
        public readonly LocaleTextContext OfficerTwoAbility = Export("info_officer_two_ability");
        public readonly LocaleTextContext OfficerThreeAbility = Export("info_officer_three_ability");
        /// <summary>
        /// The three officer bonuses don't stand together: attack is column 9, defense 16 and
        /// health 20.
        /// </summary>
        public readonly LocaleTextContext OfficerAttackBonus = Export("info_officer_attack_bonus");
        public readonly LocaleTextContext DamagePerRound = Export("info_damage_per_round");
        public readonly LocaleTextContext ArmourPierce = Export("info_armour_pierce");
        public readonly LocaleTextContext ShieldPierce = Export("info_shield_pierce");
        public readonly LocaleTextContext Accuracy = Export("info_accuracy");
        public readonly LocaleTextContext CriticalChance = Export("info_critical_chance");
        public readonly LocaleTextContext CriticalDamage = Export("info_critical_damage");
        public readonly LocaleTextContext OfficerDefenseBonus = Export("info_officer_defense_bonus");
        public readonly LocaleTextContext Armour = Export("info_armour");
        public readonly LocaleTextContext ShieldDeflection = Export("info_shield_deflection");
        public readonly LocaleTextContext Dodge = Export("info_dodge");
        public readonly LocaleTextContext OfficerHealthBonus = Export("info_officer_health_bonus");
        /// <summary>
        /// Shield is 21 and hull is 22, the reverse of their order in the summary.
        /// </summary>
        public readonly LocaleTextContext ShieldHealth = Export("info_shield_health");
        public readonly LocaleTextContext HullHealth = Export("info_hull_health");
        public readonly LocaleTextContext ImpulseSpeed = Export("info_impulse_speed");
        public readonly LocaleTextContext WarpRange = Export("info_warp_range");
        public readonly LocaleTextContext WarpSpeed = Export("info_warp_speed");
        public readonly LocaleTextContext CargoCapacity = Export("info_cargo_capacity");
        public readonly LocaleTextContext ProtectedCargo = Export("info_protected_cargo");
        public readonly LocaleTextContext MiningBonus = Export("info_mining_bonus");
        /// <summary>
        /// The column for debuffs, 29, comes before the one for buffs, 30, which is the last.
        /// </summary>
        public readonly LocaleTextContext IsDebuffed = Export("info_is_debuffed");
        public readonly LocaleTextContext IsBuffed = Export("info_is_buffed");

        public InfoHeadersData() => Headers =
        [
            TargetFleet, Attack, Defense, Health, ShipAbility, CaptainManeuver, OfficerOneAbility, OfficerTwoAbility, OfficerThreeAbility,
            OfficerAttackBonus, DamagePerRound, ArmourPierce, ShieldPierce, Accuracy, CriticalChance, CriticalDamage, OfficerDefenseBonus, Armour,
            ShieldDeflection, Dodge, OfficerHealthBonus, ShieldHealth, HullHealth, ImpulseSpeed, WarpRange, WarpSpeed, CargoCapacity, ProtectedCargo,
            MiningBonus, IsDebuffed, IsBuffed
        ];

        public LocaleTextContext[] Headers { get; }
    }

    /// <summary>
    /// Twenty-five columns, 0 to 24, for all kinds of events. A row has to leave blank what doesn't
    /// apply to its event, or later values would slip under the wrong headers.
    /// </summary>
    public sealed class BattleLogHeadersData
    {
        public readonly LocaleTextContext Round = Export("battle_log_round");
        public readonly LocaleTextContext Event = Export("battle_log_event");
        public readonly LocaleTextContext Type = Export("battle_log_type");
        /// <summary>
        /// The attacker takes the columns 3 to 6, as name, alliance, ship and armada.
        /// </summary>
        public readonly LocaleTextContext AttackerName = Export("battle_log_attacker_name");
        public readonly LocaleTextContext AttackerAlliance = Export("battle_log_attacker_alliance");
        public readonly LocaleTextContext AttackerShip = Export("battle_log_attacker_ship");
        public readonly LocaleTextContext AttackerArmada = Export("battle_log_attacker_armada");
        /// <summary>
        /// The target repeats the attacker's order four columns further on: AttackerShip is 5, so
        /// TargetShip is 9.
        /// </summary>
        public readonly LocaleTextContext TargetName = Export("battle_log_target_name");
        public readonly LocaleTextContext TargetAlliance = Export("battle_log_target_alliance");
        public readonly LocaleTextContext TargetShip = Export("battle_log_target_ship");
        public readonly LocaleTextContext TargetArmada = Export("battle_log_target_armada");
        public readonly LocaleTextContext Critical = Export("battle_log_critical");
        public readonly LocaleTextContext HullDamage = Export("battle_log_hull_damage");
        public readonly LocaleTextContext ShieldDamage = Export("battle_log_shield_damage");
        /// <summary>
        /// Each quarrant column follows its plain one: 14 and 15 for mitigated damage, 16 and 17
        /// for the total.
        /// </summary>
        public readonly LocaleTextContext MitigatedDamage = Export("battle_log_mitigated_damage");
        public readonly LocaleTextContext MitigatedQuarrantDamage = Export("battle_log_mitigated_quarrant_damage");
        public readonly LocaleTextContext TotalDamage = Export("battle_log_total_damage");
        public readonly LocaleTextContext TotalQuarrantDamage = Export("battle_log_total_quarrant_damage");
        /// <summary>
        /// The ability takes four columns, 18 to 21, with its type and value ahead of its name and
        /// owner.
        /// </summary>
        public readonly LocaleTextContext AbilityType = Export("battle_log_ability_type");
        public readonly LocaleTextContext AbilityValue = Export("battle_log_ability_value");
        public readonly LocaleTextContext AbilityName = Export("battle_log_ability_name");
        public readonly LocaleTextContext AbilityOwnerName = Export("battle_log_ability_owner_name");
        /// <summary>
        /// Defeated and destroyed are separate columns, 22 and 23, so a row can state one without
        /// the other.
        /// </summary>
        public readonly LocaleTextContext TargetDefeated = Export("battle_log_target_defeated");
        public readonly LocaleTextContext TargetDestroyed = Export("battle_log_target_destroyed");
        /// <summary>
        /// The last column, 24; one added behind it leaves the other indices as they are.
        /// </summary>
        public readonly LocaleTextContext ChargingWeapons = Export("battle_log_charging_weapons");

        /// <summary>
        /// A text put in the middle shifts those after it: one inserted behind Critical, 11, would
        /// move HullDamage from 12 to 13.
        /// </summary>
        public BattleLogHeadersData() => Headers =
        [
            Round, Event, Type, AttackerName, AttackerAlliance, AttackerShip, AttackerArmada, TargetName, TargetAlliance, TargetShip, TargetArmada,
            Critical, HullDamage, ShieldDamage, MitigatedDamage, MitigatedQuarrantDamage, TotalDamage, TotalQuarrantDamage, AbilityType,
            AbilityValue, AbilityName, AbilityOwnerName, TargetDefeated, TargetDestroyed, ChargingWeapons
        ];

        public LocaleTextContext[] Headers { get; }
    }
}
