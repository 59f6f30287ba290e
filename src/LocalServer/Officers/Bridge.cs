using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Officers;

/// <summary>Works out what a crew does for its ship, by the formulas by which the client shows it.</summary>
internal sealed class Bridge(Roster roster, StaticTables tables)
{
    private const int OnTheBridge = 3;

    // BuffSpec.target_code: whom a talent makes better.
    private const int Captain = 3;
    private const int WholeBridge = 4;
    private const int Everybody = 5;
    private const int BelowDeck = 11;

    private readonly Dictionary<long, BuffSpec> _talents = tables.Get<StaticSyncOfficerAbilitySpecsResponse>().OfficerAbilitySpecs.ToDictionary();
    private readonly Dictionary<int, OfficerCoreStatSpec> _growth = tables.Get<StaticSyncOfficerCoreStatSpecsResponse>().OfficerCoreStatSpecs.ToDictionary();
    private readonly Dictionary<long, HullSpec> _hulls = tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.ToDictionary();
    private readonly Dictionary<int, OfficerCoreStatThresholdsSpec> _thresholds =
        tables.Get<StaticSyncOfficerCoreStatThresholdsSpecsResponse>().OfficerCoreStatThresholds.ToDictionary();

    /// <summary>The seats below deck open as the ship rises.</summary>
    public int SeatsOf(Ship ship) =>
        _hulls[ship.Hull].CrewSlots.Where(slot => slot.UnlockLevel <= ship.Level).Select(slot => slot.Index + OnTheBridge).Append(OnTheBridge).Max();

    public Crew Of(Ship ship)
    {
        var crew = roster.In(ship.Fleet);
        return crew.Count == 0 ? Crew.None : Of(ship, crew);
    }

    public Crew Of(Ship ship, IReadOnlyList<Recruit> everybody)
    {
        var seats = SeatsOf(ship);
        var crew = everybody.Where(officer => officer.Seat < seats && roster.Specs.ContainsKey(officer.Id)).ToList();
        var talents = TalentsOf(crew).Where(talent => ShipSpecs.IsFor(talent.Buff, _hulls[ship.Hull].Type)).ToList();
        var (attack, defence, health) = (Sum(OfficerCoreStatType.Attack), Sum(OfficerCoreStatType.Defense), Sum(OfficerCoreStatType.Health));
        return new Crew(
            talents, Bonus(OfficerCoreStatType.Attack, attack), Bonus(OfficerCoreStatType.Defense, defence), Bonus(OfficerCoreStatType.Health, health), attack + defence + health);

        long Sum(OfficerCoreStatType stat) => crew.Sum(officer => StatOf(officer, stat, talents));

        double Bonus(OfficerCoreStatType stat, long total) =>
            _hulls[ship.Hull].CoreStatModifiers.FirstOrDefault(modifier => modifier.Type == stat) is { } hull && _thresholds.TryGetValue((int)stat, out var steps)
            && steps.Thresholds.LastOrDefault(step => step.StatTotal * hull.Threshold <= total) is { } reached ? reached.StatBonus * hull.Bonus : 0;
    }

    /// <summary>What each of the ship's crew reaches in it.</summary>
    public IEnumerable<long> StatsIn(Ship ship, OfficerCoreStatType stat)
    {
        var crew = roster.In(ship.Fleet).Where(officer => roster.Specs.ContainsKey(officer.Id)).ToList();
        return crew.Select(officer => StatOf(officer, stat, []));
    }

    /// <summary>What an officer reaches alone.</summary>
    public long StatOf(Recruit officer, OfficerCoreStatType stat) => StatOf(officer, stat, []);

    private static bool Reaches(BuffSpec talent, Recruit officer) => talent.TargetCode switch
    {
        Captain => officer.Seat == 0,
        WholeBridge => officer.Seat < OnTheBridge,
        BelowDeck => officer.Seat >= OnTheBridge,
        Everybody => true,
        _ => false,
    };

    private static bool Improves(BuffSpec talent, OfficerCoreStatType stat) => (ClientModifierType)talent.ModifierCode switch
    {
        ClientModifierType.ModOfficerStatAll => true,
        ClientModifierType.ModOfficerStatAttack => stat == OfficerCoreStatType.Attack,
        ClientModifierType.ModOfficerStatDefense => stat == OfficerCoreStatType.Defense,
        ClientModifierType.ModOfficerStatHealth => stat == OfficerCoreStatType.Health,
        _ => false,
    };

    private long StatOf(Recruit officer, OfficerCoreStatType stat, List<ShipBonus> talents)
    {
        var spec = roster.Specs[officer.Id];
        var first = stat switch { OfficerCoreStatType.Attack => spec.Attack, OfficerCoreStatType.Defense => spec.Defense, _ => spec.Health };
        var grown = Math.Round(first * (_growth.TryGetValue(officer.Level, out var level) ? level.Stats.GetValueOrDefault((int)spec.Rarity, 1) : 1), MidpointRounding.AwayFromZero);
        var help = talents.Where(talent => Improves(talent.Buff, stat) && Reaches(talent.Buff, officer)).Sum(talent => talent.Value);
        return (long)Math.Round(grown * (1 + help), MidpointRounding.AwayFromZero);
    }

    private IEnumerable<ShipBonus> TalentsOf(List<Recruit> crew)
    {
        var (captain, left, right) = (crew.Find(officer => officer.Seat == 0), crew.Find(officer => officer.Seat == 1), crew.Find(officer => officer.Seat == 2));
        if (captain != null && _talents.TryGetValue(roster.Specs[captain.Id].CaptainManeuverId, out var manoeuvre))
        {
            yield return new ShipBonus(manoeuvre, [0, .. Friends(captain, left, right)], captain.Id);
        }

        foreach (var officer in crew)
        {
            var spec = roster.Specs[officer.Id];
            if (_talents.TryGetValue(officer.Seat < OnTheBridge ? spec.OfficerAbilityId : spec.BelowDecksAbilityId, out var talent))
            {
                yield return new ShipBonus(talent, officer.Rank - 1, officer.Id);
            }
        }
    }

    /// <summary>How much officers of the captain's group help: 2 for one of another class, 1 for one of a class that is there already.</summary>
    private IEnumerable<int> Friends(Recruit captain, Recruit? left, Recruit? right)
    {
        var known = new HashSet<OfficerCoreStatType> { roster.Specs[captain.Id].OfficerClassType };
        foreach (var friend in new[] { left, right })
        {
            if (friend != null && roster.Specs[friend.Id] is var spec && spec.SynergyId == roster.Specs[captain.Id].SynergyId)
            {
                yield return known.Add(spec.OfficerClassType) ? 2 : 1;
            }
        }
    }
}
