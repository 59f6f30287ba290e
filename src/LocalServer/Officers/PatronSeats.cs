using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Officers;

/// <summary>The seats from which patrons, officers without a ship, help the whole station. Whoever is asked stays for a while.</summary>
internal sealed class PatronSeats : ISlots
{
    private readonly Database _database;
    private readonly ServerClock _clock;
    private readonly Roster _roster;
    private readonly ActiveBuffs _buffs;
    private readonly SlotNews _news;
    private readonly Dictionary<long, SlotSpec> _specs;

    /// <summary>Players who have patrons. All others need no look into the store, and ships ask often.</summary>
    private readonly HashSet<string> _hosts;

    public PatronSeats(Database database, ServerClock clock, Roster roster, ActiveBuffs buffs, SlotNews news, StaticTables tables)
    {
        (_database, _clock, _roster, _buffs, _news) = (database, clock, roster, buffs, news);
        _specs = tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(spec => spec.SlotType == SlotType.Drevaner).ToDictionary(spec => spec.Id);
        _database.Table("patron_seat (player text, id int, patron int, free_at text, primary key (player, id)) without rowid");
        _hosts = [.. _database.All($"select distinct player from patron_seat", row => row.GetString(0))];
    }

    /// <summary>Lists the patrons who are here.</summary>
    public List<long> TakenBy(string player) => !_hosts.Contains(player) ? []
        : [.. _database.All($"select patron from patron_seat where player = {player}", row => row.GetInt64(0)).Where(_roster.Specs.ContainsKey)];

    public IEnumerable<EntitySlot> Of(Player player)
    {
        var taken = _database.All($"select id, patron, free_at from patron_seat where player = {player.Id}",
            row => (Id: row.GetInt64(0), Patron: row.GetInt64(1), FreeAt: WireTime.Read(row.GetString(2))));
        return _specs.Values.Places().Select(slot =>
        {
            slot.DrevanerSlotParams = new DrevanerSlotParams();
            foreach (var (_, patron, freeAt) in taken.Where(entry => entry.Id == slot.Id))
            {
                (slot.SlotItemId, slot.DrevanerSlotParams.CooldownExpiration) = (patron, Timestamp.FromDateTime(freeAt));
            }

            return slot;
        });
    }

    public void Seat(Player player, long id, long patron)
    {
        var places = Of(player).ToList();
        if (places.Find(known => known.Id == id) is not { } place || _roster.Specs.GetValueOrDefault(patron)?.OfficerType != OfficerType.Commander
            || _roster.Find(player, patron) is not { Level: > 0 })
        {
            throw HomeRefused.Unknown();
        }

        CheckFree(place);
        var former = places.Find(other => other.SlotItemId == patron);
        if (former != null && HasToStay(former))
        {
            throw HomeRefused.InUse();
        }

        var stay = _buffs.Time(player, ClientModifierType.ModDrevanerCooldownSpeed, _specs[place.SlotSpecId].DrevanerSlotSpecParams.Cooldown);
        var freeAt = WireTime.Write(_clock.Now.AddSeconds(stay));
        _hosts.Add(player.Id);
        _buffs.Change(player, () =>
        {
            _database.Run($"delete from patron_seat where player = {player.Id} and patron = {patron}");
            _database.Run($"insert or replace into patron_seat (player, id, patron, free_at) values ({player.Id}, {id}, {patron}, {freeAt})");
        });
        if (former != null)
        {
            _news.Tell(player, "slot:clear", former, null, []);
        }

        _news.Tell(player, "slot:update", place, patron, new JsonObject { ["cooldown_expiration"] = freeAt });
    }

    /// <returns>Whether there is such a seat.</returns>
    public bool TryClear(Player player, long id)
    {
        if (Of(player).FirstOrDefault(known => known.Id == id) is not { } place)
        {
            return false;
        }

        CheckFree(place);
        _buffs.Change(player, () => _database.Run($"delete from patron_seat where player = {player.Id} and id = {id}"));
        _news.Tell(player, "slot:clear", place, null, []);
        return true;
    }

    private void CheckFree(EntitySlot place)
    {
        if (HasToStay(place))
        {
            throw HomeRefused.NotYet();
        }
    }

    private bool HasToStay(EntitySlot place) => place.DrevanerSlotParams.CooldownExpiration?.ToDateTime() > _clock.Now;
}
