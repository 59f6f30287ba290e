using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Inventory;

/// <summary>Boosts that a member has started for the whole alliance, in places of their own. A second one of a kind prolongs the first.</summary>
internal sealed class AllianceBoosts : ISlots, IBuffGiver
{
    /// <summary>The category of boosts and places that only alliances have.</summary>
    public const long Category = 5;

    /// <summary>So long members may not have heard of a boost. Nobody has asked them whether to replace it.</summary>
    private static readonly TimeSpan s_unseen = TimeSpan.FromSeconds(3);

    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Timetable _timetable;
    private readonly ActiveBuffs _buffs;
    private readonly AllianceBook _alliances;
    private readonly AllianceRules _rules;
    private readonly AccountBook _accounts;
    private readonly SlotNews _news;
    private readonly GamePush _push;
    private readonly List<SlotSpec> _places;
    private readonly Dictionary<long, ConsumableBuffSpecParams> _effects;

    public AllianceBoosts(Database database, ServerClock clock, Timetable timetable, ActiveBuffs buffs, AllianceBook alliances, AllianceRules rules, AccountBook accounts, SlotNews news,
        GamePush push, StaticTables tables)
    {
        (_database, _clock, _timetable, _buffs, _alliances, _rules) = (database, clock, timetable, buffs, alliances, rules);
        (_accounts, _news, _push) = (accounts, news, push);
        _places = [.. tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(static spec => spec.ConsumableSlotSpecParams?.AllowedCategories.Contains(Category) == true)];
        _effects = tables.Get<StaticSyncConsumableSpecsResponse>().Spec.Where(static spec => spec.Category == Category)
            .ToDictionary(static spec => spec.Id, static spec => spec.ConsumableBuffSpecParams);
        _database.Table("alliance_boost (alliance int, place int, consumable int, starter text, since text, until text, primary key (alliance, place)) without rowid");
    }

    public EntityType Owner => EntityType.Alliance;

    public IEnumerable<EntitySlot> Of(Player player)
    {
        if (_alliances.MemberAt(player.Id) is not { } member)
        {
            return [];
        }

        var running = Running(member.Alliance).ToDictionary(static boost => boost.Place);
        return _places.Places().Select(place =>
        {
            place.ConsumableSlotParams = new ConsumableSlotParams();
            if (running.TryGetValue(place.Id, out var boost))
            {
                place.SlotItemId = boost.Id;
                place.ConsumableSlotParams = new ConsumableSlotParams { ActivatorPlayerId = boost.Starter, ExpiryTime = Timestamp.FromDateTime(boost.Until) };
            }

            return place;
        });
    }

    public IEnumerable<GlobalActiveBuff> BuffsOf(Player player) => _alliances.MemberAt(player.Id) is not { } member ? [] : Running(member.Alliance).Select(boost => new GlobalActiveBuff
    {
        BuffId = _effects[boost.Id].BuffId,
        Level = 1,
        ActiveBuff = new ActiveBuff
        {
            BuffId = _effects[boost.Id].BuffId, ActivationTime = Timestamp.FromDateTime(boost.Since), ExpiryTime = Timestamp.FromDateTime(boost.Until),
        },
    });

    /// <summary>Every member may start one; what somebody else has started is replaced only by who has the right.</summary>
    public void Use(Player player, long boost, long place)
    {
        var alliance = OwnAlliance(player);
        if (!_effects.TryGetValue(boost, out var effect) || !IsPlace(place))
        {
            throw HomeRefused.Unknown();
        }

        var (now, held) = (_clock.Now, Running(alliance).Find(running => running.Place == place));
        if (held != null && held.Id != boost)
        {
            if (held.Starter != player.Id && now - held.Since < s_unseen)
            {
                throw AllianceRefused.BoostJustBegun();
            }

            CheckMayClear(player);
            held = null;
        }

        var (since, until) = (held?.Since ?? now, (held?.Until ?? now).AddSeconds(effect.DurationSeconds));
        Change(alliance, () => _database.Run($"""
            insert or replace into alliance_boost (alliance, place, consumable, starter, since, until)
            values ({alliance}, {place}, {boost}, {player.Id}, {WireTime.Write(since)}, {WireTime.Write(until)})
            """), "slot:update", place, boost, () => new JsonObject { ["activator_id"] = player.Id, ["expiry_time"] = WireTime.Write(until) });
        _timetable.Set<AllianceBoostEnds>($"{alliance} {place}", until);
    }

    /// <returns>False when the place is none of an alliance.</returns>
    public bool TryClear(Player player, long place)
    {
        if (!IsPlace(place))
        {
            return false;
        }

        CheckMayClear(player);
        var alliance = OwnAlliance(player);
        _timetable.Drop<AllianceBoostEnds>($"{alliance} {place}");
        End(alliance, place);
        return true;
    }

    public void End(long alliance, long place) =>
        Change(alliance, () => _database.Run($"delete from alliance_boost where alliance = {alliance} and place = {place}"), "slot:clear", place, null, static () => []);

    private bool IsPlace(long id) => _places.Places().Any(place => place.Id == id);

    private long OwnAlliance(Player player) => (_alliances.MemberAt(player.Id) ?? throw AllianceRefused.NoMember()).Alliance;

    private void CheckMayClear(Player player)
    {
        if (_alliances.MemberAt(player.Id) is not { } member || !_rules.Allows(member.Rank, Right.ClearAllianceBuff))
        {
            throw AllianceRefused.NotAllowed();
        }
    }

    private List<Boost> Running(long alliance) => _database.All(
        $"select place, consumable, starter, since, until from alliance_boost where alliance = {alliance}",
        row => new Boost(row.GetInt64(0), row.GetInt64(1), row.GetString(2), WireTime.Read(row.GetString(3)), WireTime.Read(row.GetString(4))));

    /// <summary>Prices and times of all members follow at once.</summary>
    private void Change(long alliance, Action change, string news, long place, long? boost, Func<JsonObject> terms)
    {
        var people = _alliances.Members(alliance).Select(member => _accounts.Find(member.Player)).OfType<Player>().Where(static player => !player.IsPlayedByServer).ToList();
        var slot = _places.Places().First(slot => slot.Id == place);
        _buffs.Change(people, change);
        foreach (var player in people)
        {
            _news.TellMember(player, news, slot, boost, terms());
            _push.AskToSync(player.Id);
        }
    }

    private sealed record Boost(long Place, long Id, string Starter, DateTime Since, DateTime Until);
}
