using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Research;

namespace Orvex.LocalServer.Fleets;

/// <summary>Reads what ships can do out of the tables, as the client does.</summary>
internal sealed class ShipSpecs
{
    /// <summary>The trigger of buffs that a ship has from its dock on.</summary>
    public const int Launch = 24;

    private const long NoPart = -1;

    private readonly StaticSyncHullSpecsResponse _hulls;
    private readonly ComponentSpecResponse _parts;
    private readonly StaticSyncShipTierSpecsResponse _tiers;
    private readonly StaticSyncShipLevelUpBonusBuffSpecResponse _levels;
    private readonly StaticSyncShipBonusSpecsResponse _talents;
    private readonly ResearchLevels _research;
    private readonly Boosts _boosts;
    private readonly Bridge _bridge;
    private readonly PatronHelp _patrons;
    private readonly TechShelf _techs;
    private readonly List<MitigationCapsSpec.Types.MitigationCap> _defences;
    private readonly HashSet<long> _beacons;
    private readonly Dictionary<(long Hull, int Tier, int Level, string Parts, string Help), ShipFigures> _known = [];

    public ShipSpecs(StaticTables tables, ResearchLevels research, Boosts boosts, Bridge bridge, PatronHelp patrons, TechShelf techs)
    {
        (_research, _boosts, _bridge, _patrons, _techs) = (research, boosts, bridge, patrons, techs);
        (_hulls, _parts) = (tables.Get<StaticSyncHullSpecsResponse>(), tables.Get<ComponentSpecResponse>());
        (_tiers, _levels) = (tables.Get<StaticSyncShipTierSpecsResponse>(), tables.Get<StaticSyncShipLevelUpBonusBuffSpecResponse>());
        _talents = tables.Get<StaticSyncShipBonusSpecsResponse>();
        _defences = [.. tables.Get<StaticSyncMitigationCapsSpecResponse>().MitigationCapsSpec.MitigationCaps];
        _beacons = [.. tables.Get<StaticSyncActivatedAbilitySpecsResponse>().Spec.Where(static ability => ability.AbilityType == ActivatedAbilityType.SystemWideBuff).Select(static ability => ability.Id)];
    }

    /// <summary>The id of a hull's pictures.</summary>
    public long ArtOf(long hull) => _hulls.HullSpecs[hull].IdRefs.ArtId;

    public bool Has(long hull) => _hulls.HullSpecs.ContainsKey(hull);

    public bool HasBeacon(Ship ship) => _hulls.HullSpecs[ship.Hull].ActivatedAbilitiesIds.Any(_beacons.Contains);

    /// <summary>What can't be read counts as an empty place.</summary>
    public IReadOnlyList<long> PartsOf(Ship ship) => ship.Parts == ""
        ? _hulls.HullSpecs[ship.Hull].ComponentDefaults
        : Array.ConvertAll(ship.Parts.Split(' '), static part => long.TryParse(part, CultureInfo.InvariantCulture, out var id) ? id : NoPart);

    /// <summary>What the ship's hull is good at, what it has gained by its level, its owner by research, boosts and patrons, what it carries, and what its crew can do.</summary>
    public IEnumerable<ShipBonus> BonusesOf(Ship ship) => BonusesOf(ship, HelpOf(ship)).Concat(_bridge.Of(ship).Talents);

    /// <summary>What of it works from the dock on. What others are told of a fleet has no more than its dock shows, or the same ship would look stronger out there.</summary>
    public IEnumerable<ShipBonus> LastingBonusesOf(Ship ship) => BonusesOf(ship).Where(static bonus => bonus.Buff.TriggerCode != Fighter.CombatStart);

    /// <summary>What of it helps in fights, with luck.</summary>
    public IReadOnlyList<ShipBonus> TalentsOf(Ship ship) => [.. BonusesOf(ship).Where(static bonus => bonus.Buff.TriggerCode == Fighter.CombatStart)];

    /// <summary>What all of that together does to something that isn't among the ship's figures: a share, 0.1 is ten percent more.</summary>
    public double ShareOf(Ship ship, ClientModifierType type) =>
        BonusesOf(ship).Where(bonus => bonus.Buff.ModifierCode == (long)type && bonus.Buff.TriggerCode == Launch).Sum(static bonus => bonus.Value);

    public ShipFigures Of(Ship ship)
    {
        var (help, crew) = (HelpOf(ship), _bridge.Of(ship));
        var key = (ship.Hull, ship.Tier, ship.Level, ship.Parts, string.Join(' ', help.Select(bonus => $"{bonus.Buff.BuffId}.{bonus.Ranks[0]}")) + crew.Key);
        if (!_known.TryGetValue(key, out var stats))
        {
            _known.Add(key, stats = Read(_hulls.HullSpecs[ship.Hull], PartsOf(ship), ship.Tier, BonusesOf(ship, help).Concat(crew.Talents), crew));
        }

        return ship.Grid == 0 ? stats : stats with { Shield = stats.Shield + ship.Grid };
    }

    /// <summary>The first conditions ask for a kind of ship; the others are no matter of the dock.</summary>
    public static bool IsFor(BuffSpec buff, HullType type) => buff.ConditionCodes.All(code => code switch
    {
        0 => type == HullType.Explorer,
        1 => type == HullType.Destroyer,
        2 => type == HullType.Battleship,
        3 => type == HullType.Survey,
        _ => true,
    });

    /// <summary>What its owner has for ships of its kind, and what it carries.</summary>
    private List<ShipBonus> HelpOf(Ship ship) =>
    [
        .. _research.ForShipsOf(ship.Owner).Concat(_boosts.ForShipsOf(ship.Owner)).Concat(_patrons.ForShipsOf(ship.Owner)).Concat(_techs.BonusesOf(ship))
            .Where(bonus => IsFor(bonus.Buff, _hulls.HullSpecs[ship.Hull].Type)),
    ];

    private IEnumerable<ShipBonus> BonusesOf(Ship ship, IEnumerable<ShipBonus> help)
    {
        var buffs = _levels.ShipLevelUpBonusBuffSpecs.TryGetValue(ship.Hull, out var gained) ? gained.ShipLevelUpBonusBuffSpecs : Enumerable.Empty<BuffSpec>();
        return (_talents.ShipBonusSpecs.TryGetValue(ship.Hull, out var talent) ? buffs.Append(talent) : buffs)
            .Select(buff => new ShipBonus(buff, Math.Clamp(ship.Level, 1, buff.RankedBuffValues.Count) - 1))
            .Concat(help);
    }

    private ShipFigures Read(HullSpec hull, IReadOnlyList<long> ids, int tier, IEnumerable<ShipBonus> buffs, Crew crew)
    {
        var parts = ids.Where(_parts.ComponentSpecs.ContainsKey).Select(id => _parts.ComponentSpecs[id]).ToList();
        var warp = parts.Find(part => part.WarpSpec != null)?.WarpSpec;
        var shield = parts.Find(part => part.ShieldSpec != null)?.ShieldSpec;
        var armour = parts.Find(part => part.ArmorSpec != null)?.ArmorSpec;
        var impulse = parts.Find(part => part.ImpulseSpec != null)?.ImpulseSpec;
        var cargo = parts.Find(part => part.CargoSpec != null)?.CargoSpec;
        var special = parts.Find(part => part.SpecialSpec != null);
        var bonuses = buffs.Where(static bonus => bonus.Buff.TriggerCode is 0 or Launch).ToLookup(bonus => (ClientModifierType)bonus.Buff.ModifierCode, bonus => bonus.Value);
        return new ShipFigures(
            (float)Grow(warp?.WarpSpeed ?? 0, 0, ClientModifierType.ModWarpSpeed),
            (int)Round(warp?.WarpDistance ?? 0, 0, ClientModifierType.ModWarpDistance),
            (float)Round(impulse?.Impulse ?? 0, 0, ClientModifierType.ModImpulseSpeed),
            Round(hull.HullHp + (armour?.Hp ?? 0), crew.Health, ClientModifierType.ModHullHpMax),
            Round(shield?.Hp ?? 0, crew.Health, ClientModifierType.ModShieldHpMax),
            TimeSpan.FromSeconds(shield?.RegenerationTimeSeconds ?? 0),
            (long)Round(cargo?.ResourceMax ?? 0, 0, ClientModifierType.ModCargoCapacity),
            (long)Round(cargo?.SafeResources ?? 0, 0, ClientModifierType.ModCargoProtection),
            special?.Grade ?? 0,
            (float)Grow(1 + (special?.SpecialSpec.Stats.Sum(stat => stat.Value) ?? 0), 0, ClientModifierType.ModMiningRate),
            warp)
        {
            Type = hull.Type,
            Initiative = hull.Initiative,
            Dodge = Round(impulse?.Dodge ?? 0, Guarded("dodge"), ClientModifierType.ModShipDodge, ClientModifierType.ModAllDefenses),
            Plating = Round(armour?.Plating ?? 0, Guarded("plating"), ClientModifierType.ModShipArmor, ClientModifierType.ModAllDefenses),
            Absorption = Round(shield?.Absorption ?? 0, Guarded("absorption"), ClientModifierType.ModShields, ClientModifierType.ModAllDefenses),
            Weapons = parts.Where(part => part.WeaponSpec?.Attack != null).Select(part => Arm(part.Id, part.WeaponSpec.Attack)).ToList(),
        };

        Weapon Arm(long id, WeaponSpec.Types.Attack attack) => new(
            id,
            Grow(attack.MinimumDamage, crew.Attack, ClientModifierType.ModAllDamage),
            Grow(attack.MaximumDamage, crew.Attack, ClientModifierType.ModAllDamage),
            Math.Max(1, attack.Shots),
            Grow(attack.Accuracy, 0, ClientModifierType.ModAccuracy),
            Grow(attack.Penetration, 0, ClientModifierType.ModArmorPiercing),
            Grow(attack.Modulation, 0, ClientModifierType.ModShieldPiercing),
            Math.Max(1, attack.WarmUp),
            Math.Max(1, attack.CoolDown),
            attack.CritChance,
            Grow(attack.CritModifier, 0, ClientModifierType.ModCritDamage));

        // Officers know some defences better than others.
        double Guarded(string defence) =>
            crew.Defence * (_defences.Find(cap => cap.Name == defence)?.OfficerBonusMultipliers.GetValueOrDefault((int)hull.Type) ?? 0);

        double Round(double value, double officers, params ClientModifierType[] modifiers) => Math.Round(Grow(value, officers, modifiers), MidpointRounding.AwayFromZero);

        // A tier has what all tiers up to it add.
        double Grow(double value, double officers, params ClientModifierType[] modifiers) =>
            (value + modifiers.Sum(modifier => _tiers.ShipTierSpecs.TryGetValue(hull.Id, out var tiers)
                ? tiers.TierStatModifiers.Where(entry => entry.Key <= tier).Sum(entry => entry.Value.StatModifiers.GetValueOrDefault((int)modifier))
                : 0))
            * (1 + officers + modifiers.Sum(modifier => bonuses[modifier].Sum()));
    }
}
