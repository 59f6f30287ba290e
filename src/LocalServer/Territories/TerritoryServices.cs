using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Texts;
using WhyNot = Orvex.LocalServer.Messages.GameServer.CanActivateTerritoryServiceResponse.Types.FailureReason;

namespace Orvex.LocalServer.Territories;

/// <summary>What alliances have switched on in their territories. It helps all members until the next fight for the territory is over.</summary>
internal sealed class TerritoryServices : IBuffGiver
{
    private const int DaysOfAWeek = 7;

    private static readonly DateTime s_aMonday = new(1969, 12, 29);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly TerritoryMap _map;
    private readonly Takeovers _takeovers;
    private readonly Membership _members;
    private readonly AllianceBook _alliances;
    private readonly AllianceRules _rules;
    private readonly AccountBook _accounts;
    private readonly Bank _bank;
    private readonly ActiveBuffs _buffs;
    private readonly GamePush _push;
    private readonly TerritoryNews _news;

    public TerritoryServices(Database database, ServerClock clock, TerritoryMap map, Takeovers takeovers, Membership members, AllianceBook alliances, AllianceRules rules,
        AccountBook accounts, Bank bank, ActiveBuffs buffs, GamePush push, TerritoryNews news)
    {
        (_database, _clock, _map, _takeovers, _members, _alliances, _rules) = (database, clock, map, takeovers, members, alliances, rules);
        (_accounts, _bank, _buffs, _push, _news) = (accounts, bank, buffs, push, news);
        _database.Table("territory_service (instance int, territory int, service int, primary key (instance, territory, service)) without rowid");
    }

    /// <summary>What a territory offers this week, and in its place the week after.</summary>
    public List<(long Now, long Next)> Slots(Territory territory)
    {
        var all = _map.Services.Values.Where(service => service.FromTier <= territory.Tier).OrderBy(service => KeyHash.Of($"{territory.Key} {service.Id}")).Select(service => service.Id).ToList();
        var (count, week) = (1 + (territory.Tier + 1) / 2, (int)((_clock.Now - s_aMonday).TotalDays / DaysOfAWeek));
        return [.. Enumerable.Range(0, count).Select(slot => (all[(week * count + slot) % all.Count], all[((week + 1) * count + slot) % all.Count]))];
    }

    /// <summary>The slots as one player sees them, with what the alliance has on there, also when it isn't offered any more.</summary>
    public List<(long Now, long Next)> SlotsFor(Player player, Territory territory)
    {
        var slots = Slots(territory);
        if (_alliances.MemberAt(player.Id) is { } member && member.Alliance == _takeovers.OwnerOf(player.Instance, territory))
        {
            slots.AddRange(Active(player.Instance, territory).Where(service => !slots.Exists(slot => slot.Now == service)).Select(static service => (service, 0L)).ToList());
        }

        return slots;
    }

    public List<long> Active(int instance, Territory territory) =>
        _database.All($"select service from territory_service where instance = {instance} and territory = {territory.Id}", row => row.GetInt64(0));

    /// <summary>Why the player can't switch the service on; null for whoever can.</summary>
    public WhyNot? Check(Player player, Territory territory, long service)
    {
        if (_alliances.MemberAt(player.Id) is not { } member || _alliances.Find(member.Alliance) is not { } alliance)
        {
            return WhyNot.UserNotInAlliance;
        }

        // On another server the same territory belongs to others.
        var owned = player.IsAway ? [] : _takeovers.Owned(alliance);
        return !owned.Contains(territory) ? WhyNot.TerritoryOwnership
            : !_rules.Allows(member.Rank, Right.ActivateServices) ? WhyNot.UserPermission
            : !Slots(territory).Exists(slot => slot.Now == service) || owned.Exists(other => Active(player.Instance, other).Contains(service)) ? WhyNot.ServiceNotAvailable
            : owned.Count > 1 && !owned.Exists(other => other.Neighbours.Contains(territory.Id)) ? WhyNot.TerritoryContiguity
            : _bank.Of(alliance.Id).ToDictionary(item => item.CommonParams.Id, item => item.Count) is var stock
                && _map.Services[service].Price.Any(price => stock.GetValueOrDefault(price.Key) < price.Value) ? WhyNot.Resources : null;
    }

    public void Activate(Player player, Territory territory, long service)
    {
        switch (Check(player, territory, service))
        {
            case WhyNot.UserNotInAlliance or WhyNot.TerritoryOwnership: throw TerritoryRefused.NotYours();
            case WhyNot.UserPermission: throw AllianceRefused.NotAllowed();
            case WhyNot.ServiceNotAvailable: throw TerritoryRefused.NotOffered();
            case WhyNot.TerritoryContiguity: throw TerritoryRefused.CutOff();
            case WhyNot.Resources: throw AllianceRefused.BankIsShort();
        }

        var alliance = _members.Own(player).Alliance;
        _bank.Pay(alliance, _map.Services[service].Price);
        Change(alliance, () => _database.Run($"insert into territory_service (instance, territory, service) values ({player.Instance}, {territory.Id}, {service})"));
        _news.TellService(alliance, territory, [service], isNew: true);
    }

    public void End(int instance, Territory territory)
    {
        if (Active(instance, territory) is { Count: > 0 } active)
        {
            void Clear() => _database.Run($"delete from territory_service where instance = {instance} and territory = {territory.Id}");
            if (_alliances.Find(_takeovers.OwnerOf(instance, territory)) is { } owner)
            {
                Change(owner, Clear);
                _news.TellService(owner, territory, active, isNew: false);
            }
            else
            {
                Clear();
            }
        }
    }

    public IEnumerable<GlobalActiveBuff> BuffsOf(Player player) => _database.All(
        $"""
        select distinct service from territory_service
        join territory_owner on territory_owner.instance = territory_service.instance and territory_owner.territory = territory_service.territory
        join alliance_member on alliance_member.alliance = territory_owner.alliance
        where alliance_member.player = {player.Id}
        """,
        row => row.GetInt64(0)).Where(_map.Services.ContainsKey).Select(service => new GlobalActiveBuff { BuffId = _map.Services[service].Buff, Level = 1 });

    /// <summary>Prices and times of all members follow at once.</summary>
    private void Change(Alliance alliance, Action change)
    {
        var people = _alliances.Members(alliance.Id).Select(member => _accounts.Find(member.Player)).OfType<Player>().Where(player => !player.IsPlayedByServer).ToList();
        _buffs.Change(people, change);
        people.ForEach(player => _push.AskToSync(player.Id));
    }
}
