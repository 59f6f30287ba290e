using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Territories;

/// <summary>Whose each territory is, and who fights for it now. The same rules hold for people and for the alliances that the server plays.</summary>
internal sealed class Takeovers : IPartingFollower
{
    // How much neighbours help, as shares of what a rival makes.
    private const double HelpOfOne = 0.05;
    private const double MostHelp = 0.4;

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly TerritoryMap _map;
    private readonly TakeoverCalendar _calendar;
    private readonly AllianceBook _alliances;
    private readonly AllianceRules _rules;
    private readonly Membership _members;
    private readonly Bank _bank;
    private readonly TerritoryNews _news;
    private readonly AccountBook _accounts;
    private readonly StarMap _stars;
    private readonly DockingPoints _places;
    private readonly Witnesses _witnesses;

    public Takeovers(
        Database database, ServerClock clock, TerritoryMap map, TakeoverCalendar calendar, AllianceBook alliances, AllianceRules rules, Membership members, Bank bank, TerritoryNews news,
        AccountBook accounts, StarMap stars, DockingPoints places, Witnesses witnesses)
    {
        (_database, _clock, _map, _calendar, _alliances, _rules, _members, _bank, _news) = (database, clock, map, calendar, alliances, rules, members, bank, news);
        (_accounts, _stars, _places, _witnesses) = (accounts, stars, places, witnesses);
        _database.Table("territory_owner (instance int, territory int, alliance int, primary key (instance, territory)) without rowid");

        // "aim" is what an alliance that the server plays has reached by the end, "earned" what people have done for it. Whoever is still at a relay isn't in it.
        _database.Table("takeover_side (instance int, territory int, alliance int, aim int, earned real, joined text default '', primary key (instance, territory, alliance)) without rowid");
    }

    /// <summary>0 for a territory of nobody.</summary>
    public long OwnerOf(int instance, Territory territory) => _database.One(
        $"select alliance from territory_owner where instance = {instance} and territory = {territory.Id} and alliance in (select id from alliance)", row => row.GetInt64(0));

    public List<Territory> Owned(Alliance alliance) =>
        Territories(_database.All($"select territory from territory_owner where instance = {alliance.Instance} and alliance = {alliance.Id}", row => row.GetInt64(0)));

    /// <summary>Where it fights now, also for what it has.</summary>
    public List<Territory> Contested(Alliance alliance) =>
        Territories(_database.All($"select territory from takeover_side where instance = {alliance.Instance} and alliance = {alliance.Id}", row => row.GetInt64(0)));

    /// <summary>How many territories an alliance can have or fight for at once.</summary>
    public int RoomOf(Alliance alliance) => (int)_rules.Level(alliance.Level).TerritorySlots;

    /// <summary>What each side has by now, in whole points.</summary>
    public Dictionary<long, int> Scores(int instance, Takeover takeover) => Scores(instance, takeover, _clock.Now);

    /// <summary>What each side has when it is over.</summary>
    public Dictionary<long, int> FinalScores(int instance, Takeover takeover) => Scores(instance, takeover, takeover.Ends);

    public JoinCheck Check(Player player, Territory territory)
    {
        var (member, alliance) = _members.Own(player);
        var owned = Owned(alliance);
        var held = owned.Union(Contested(alliance)).ToList();
        var stock = _bank.Of(alliance.Id).ToDictionary(item => item.CommonParams.Id, item => item.Count);
        return new JoinCheck(
            alliance.Id, !player.IsAway, _rules.Allows(member.Rank, Right.JoinTakeover), IsNextTo(territory, owned), held.Contains(territory) || held.Count < RoomOf(alliance),
            _calendar.Next(territory, _clock.Now).IsOn(_clock.Now), _map.PriceOf(territory).ToDictionary(price => price.Key, price => stock.GetValueOrDefault(price.Key) >= price.Value));
    }

    /// <summary>In a territory only its owners have their stations, and are safe.</summary>
    public bool MayLiveIn(Player player, long system) => _map.Of(system) is null || IsOwnerAt(player, system);

    /// <summary>Whether the system is in a territory of the player's alliance.</summary>
    public bool IsOwnerAt(Player player, long system) =>
        _map.Of(system) is { } territory && _alliances.MemberAt(player.Id) is { } member && member.Alliance == OwnerOf(player.Instance, territory);

    /// <summary>Some mines are for the owners of the territory alone. Whoever works there already may finish when it changes hands.</summary>
    public bool MayMine(string player, DockingPoint place) => !place.Place.IsForOwners || (_accounts.Find(player) is { } miner && MayLiveIn(miner, place.System));

    /// <summary>Whether an alliance may fight for the territory: whoever has one goes on from there; whoever has none begins anywhere.</summary>
    public static bool IsNextTo(Territory territory, List<Territory> owned) =>
        owned.Count == 0 || owned.Exists(own => own == territory || own.Neighbours.Contains(territory.Id));

    public void Join(Player player, Territory territory)
    {
        var (check, alliance) = (Check(player, territory), _members.Own(player).Alliance);
        if (Contested(alliance).Contains(territory))
        {
            throw TerritoryRefused.InItAlready();
        }

        if (check.WhyNot is { } refusal)
        {
            throw refusal;
        }

        _bank.Pay(alliance, _map.PriceOf(territory));
        var (takeover, help) = (_calendar.Next(territory, _clock.Now), HelpOfComrades(alliance, territory));
        // The comrades help from now on.
        Enter(alliance, territory, help, -help * takeover.ProgressAt(_clock.Now));
        _news.TellOfJoining(alliance, territory, player);
        Announce(alliance.Instance, takeover, TerritoryNews.Joined, joined: alliance.Id);
        TellSlots(alliance);
    }

    /// <summary>Whoever has a territory fights for it without being asked, and for nothing.</summary>
    public void Defend(int instance, Territory territory)
    {
        if (_alliances.Find(OwnerOf(instance, territory)) is { } owner)
        {
            Enter(owner, territory, HelpOfComrades(owner, territory));
        }
    }

    /// <summary>Takes part without a question.</summary>
    public void Enter(Alliance alliance, Territory territory, int aim, double earned = 0) => _database.Run(
        $"insert or ignore into takeover_side (instance, territory, alliance, aim, earned, joined) values ({alliance.Instance}, {territory.Id}, {alliance.Id}, {aim}, {earned}, {WireTime.Write(_clock.Moment)})");

    /// <summary>Gives up a territory, which is nobody's from now on. A fight for it goes on without its owner.</summary>
    /// <param name="before">What has to be done while it is still theirs.</param>
    public void Abandon(Player player, Territory territory, Action before)
    {
        var alliance = _members.Own(player, Right.AbandonZones).Alliance;
        if (player.IsAway)
        {
            throw TerritoryRefused.Away();
        }

        if (OwnerOf(alliance.Instance, territory) != alliance.Id)
        {
            throw TerritoryRefused.NotYours();
        }

        before();
        _database.Run($"delete from takeover_side where instance = {alliance.Instance} and territory = {territory.Id} and alliance = {alliance.Id}");
        _news.TellOfAbandoning(alliance, territory, player);
        SetOwner(alliance.Instance, territory, 0);
        if (_calendar.Next(territory, _clock.Now) is var takeover && takeover.IsOn(_clock.Now))
        {
            Announce(alliance.Instance, takeover, TerritoryNews.ScoresChanged);
        }
    }

    /// <summary>Counts only for whose alliance takes part, and only while the fight is on.</summary>
    public void Earn(Player player, long system, double points, DateTime moment)
    {
        if (_map.Of(system) is { } territory && _alliances.Of(player.Id) is { } alliance && _calendar.Next(territory, moment) is var takeover && takeover.IsOn(moment)
            && (takeover.IsBoosted(moment) ? 2 * points : points) is var earned
            && _database.Run($"""
                update takeover_side set earned = earned + {earned}
                where instance = {player.Instance} and territory = {territory.Id} and alliance = {alliance.Id}
                """) > 0)
        {
            Announce(player.Instance, takeover, TerritoryNews.ScoresChanged);
            _witnesses.Tell(player.Id, new Feat.Contested(earned));
        }
    }

    /// <summary>Counts what a member has dug since the fight began. What came before may have been paid for after the last one, or by another alliance.</summary>
    public void EarnAtMine(Player player, DockingPoint mine, double freightForAPoint, DateTime moment)
    {
        if (_map.Of(mine.System) is { } territory && _alliances.MemberAt(player.Id) is { } member && _calendar.Next(territory, moment).Starts is var begin
            && mine.MinedBy(moment) - mine.MinedBy(begin > member.Joined ? begin : member.Joined) is > 0 and var mined)
        {
            Earn(player, mine.System, mined / freightForAPoint, moment);
        }
    }

    /// <summary>Counts what somebody has earned who has left a relay, or has to fight for it.</summary>
    public void EarnAtRelay(Player player, DockingPoint relay, DateTime moment)
    {
        if (_map.Of(relay.System) is { } territory && _calendar.Next(territory, moment) is var takeover && takeover.IsOn(moment) && HeldFor(takeover, relay, moment) is { Points: > 0 } held)
        {
            _database.Run($"update takeover_side set earned = earned + {held.Points} where instance = {player.Instance} and territory = {territory.Id} and alliance = {held.Alliance}");
            _witnesses.Tell(relay.Owner, new Feat.Contested(held.Points));
        }
    }

    /// <summary>Whoever holds a relay to the end gets what it has brought, too. Of that the final scores know already.</summary>
    public void PayAtRelays(int instance, Takeover takeover)
    {
        foreach (var relay in RelaysOf(instance, takeover).ToList())
        {
            if (HeldFor(takeover, relay, takeover.Ends) is { Points: > 0 } held)
            {
                _witnesses.Tell(relay.Owner, new Feat.Contested(held.Points));
            }
        }
    }

    public void SetOwner(int instance, Territory territory, long alliance)
    {
        var before = OwnerOf(instance, territory);
        _database.Run($"insert or replace into territory_owner (instance, territory, alliance) values ({instance}, {territory.Id}, {alliance})");
        if (before != alliance)
        {
            _news.TellOwner(instance, territory, alliance, before);
            new[] { before, alliance }.Select(_alliances.Find).OfType<Alliance>().ToList().ForEach(TellSlots);
        }
    }

    /// <summary>Gives a territory to an alliance, which lets the smallest of the others go when it has more than it can hold.</summary>
    /// <param name="before">What has to be done with that one while it is still theirs.</param>
    public void Win(int instance, Territory territory, long alliance, Action<Territory> before)
    {
        SetOwner(instance, territory, alliance);
        if (_alliances.Find(alliance) is { } winner && Owned(winner) is var owned && owned.Count > RoomOf(winner)
            && owned.Where(other => other != territory).MinBy(other => other.Tier) is { } least)
        {
            before(least);
            _news.TellOfAbandoning(winner, least, by: null);
            SetOwner(instance, least, 0);
        }
    }

    /// <summary>What a member's fleets have held until now stays with the alliance.</summary>
    public void IsLeaving(Player player, Alliance alliance) => Contested(alliance).SelectMany(static territory => territory.Systems).Select(_stars.Find).OfType<StarSystem>()
        .SelectMany(system => _places.RelaysIn(alliance.Instance, system)).Where(relay => relay.Owner == player.Id).ToList().ForEach(relay => EarnAtRelay(player, relay, _clock.Now));

    /// <summary>An alliance loses its territories with its last member.</summary>
    public void HasLeft(Player player, Alliance alliance)
    {
        if (_alliances.Count(alliance.Id) == 0)
        {
            Owned(alliance).ForEach(territory => SetOwner(alliance.Instance, territory, 0));
        }
    }

    /// <summary>All who fought are free again.</summary>
    public void End(int instance, Territory territory)
    {
        var sides = _database.All($"select alliance from takeover_side where instance = {instance} and territory = {territory.Id}", row => row.GetInt64(0))
            .Select(_alliances.Find).OfType<Alliance>().ToList();
        _database.Run($"delete from takeover_side where instance = {instance} and territory = {territory.Id}");
        sides.ForEach(TellSlots);
    }

    /// <summary>The territories that bind an alliance, and whether it has them already.</summary>
    public AllianceSlots SlotsOf(Alliance alliance)
    {
        var owned = Owned(alliance);
        return new AllianceSlots(alliance.Id, RoomOf(alliance), owned.Union(Contested(alliance)).ToDictionary(territory => territory.Id, owned.Contains));
    }

    public void Announce(int instance, Takeover takeover, string what, long joined = 0) => _news.TellTakeover(instance, takeover, () => Scores(instance, takeover), what, joined, winner: 0);

    /// <summary>Members whom the server plays do their share for an alliance that somebody else leads.</summary>
    private int HelpOfComrades(Alliance alliance, Territory territory) =>
        (int)(_map.ZealOf(territory) * Math.Min(MostHelp, HelpOfOne * _alliances.Members(alliance.Id).Count(member => _accounts.Find(member.Player) is { IsPlayedByServer: true })));

    private void TellSlots(Alliance alliance) => _news.TellSlots(alliance, () => SlotsOf(alliance));

    private Dictionary<long, int> Scores(int instance, Takeover takeover, DateTime time)
    {
        var atRelays = RelaysOf(instance, takeover).Select(relay => HeldFor(takeover, relay, time)).ToLookup(held => held.Alliance, held => held.Points);
        return _database.All(
            $"select alliance, aim, earned from takeover_side where instance = {instance} and territory = {takeover.Territory.Id} and alliance in (select id from alliance) order by alliance",
            row => (row.GetInt64(0), row.GetInt32(1) * takeover.ProgressAt(time) + row.GetDouble(2))).ToDictionary(side => side.Item1, side => (int)(side.Item2 + atRelays[side.Item1].Sum()));
    }

    private IEnumerable<DockingPoint> RelaysOf(int instance, Takeover takeover) =>
        takeover.Territory.Systems.Select(_stars.Find).OfType<StarSystem>().SelectMany(system => _places.RelaysIn(instance, system));

    /// <summary>What a relay has brought since the fleet came there, and to whom. Fleets that the server plays are in the aim of their alliance.</summary>
    private (long Alliance, double Points) HeldFor(Takeover takeover, DockingPoint relay, DateTime time)
    {
        if (relay.IsFree || relay.IsFought || _accounts.Find(relay.Owner) is not { IsPlayedByServer: false } owner || _alliances.MemberAt(relay.Owner) is not { } member)
        {
            return default;
        }

        // A guest's alliance may fight for the same territory at home.
        var joined = _database.One(
            $"select joined from takeover_side where instance = {owner.Instance} and territory = {takeover.Territory.Id} and alliance = {member.Alliance}", row => row.GetString(0));
        var from = new[] { relay.Since, member.Joined, string.IsNullOrEmpty(joined) ? relay.Since : WireTime.Read(joined) }.Max();
        return joined == null ? default : (member.Alliance, takeover.Earned(from, time, _map.RelayPointsAt(relay.System)));
    }

    private List<Territory> Territories(List<long> ids) => ids.Select(_map.Find).OfType<Territory>().ToList();
}
