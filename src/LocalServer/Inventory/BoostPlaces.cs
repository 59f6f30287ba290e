using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Inventory;

/// <summary>Where boosts are at work: each place takes one, of the kinds that slot_specs.xml allows.</summary>
internal sealed class BoostPlaces : ISlots
{
    private readonly Database _database;
    private readonly SlotNews _news;
    private readonly List<SlotSpec> _specs;

    public BoostPlaces(Database database, SlotNews news, StaticTables tables)
    {
        (_database, _news) = (database, news);
        _specs = [.. tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(static spec =>
            spec.ConsumableSlotSpecParams is { AllowedConsumableType: ConsumableType.Buff } accepts && !accepts.AllowedCategories.Contains(AllianceBoosts.Category))];
        _database.Table("boost_place (player text, id int, consumable int, until text, primary key (player, id)) without rowid");
    }

    public IEnumerable<EntitySlot> Of(Player player)
    {
        var taken = _database.All($"select id, consumable, until from boost_place where player = {player.Id}",
            row => (Id: row.GetInt64(0), Boost: row.GetInt64(1), Until: WireTime.Read(row.GetString(2))));
        return _specs.Places().Select(slot =>
        {
            slot.ConsumableSlotParams = new ConsumableSlotParams();
            foreach (var (_, boost, until) in taken.Where(entry => entry.Id == slot.Id))
            {
                slot.SlotItemId = boost;
                slot.ConsumableSlotParams = new ConsumableSlotParams { ActivatorPlayerId = player.Id, ExpiryTime = Timestamp.FromDateTime(until) };
            }

            return slot;
        });
    }

    public bool Takes(EntitySlot place, ConsumableSpec boost) =>
        _specs.Find(spec => spec.Id == place.SlotSpecId)!.ConsumableSlotSpecParams is var accepts && accepts.AllowedConsumableType == boost.ConsumableType
            && accepts.AllowedCategories.Contains(boost.Category);

    /// <summary>Puts a boost into a place. Its player hears of it, even when the answer to the order gets lost.</summary>
    public void Fill(Player player, EntitySlot place, long boost, DateTime until)
    {
        _database.Run($"insert or replace into boost_place (player, id, consumable, until) values ({player.Id}, {place.Id}, {boost}, {WireTime.Write(until)})");
        _news.Tell(player, "slot:update", place, boost, new JsonObject { ["activator_id"] = player.Id, ["expiry_time"] = WireTime.Write(until) });
    }

    /// <inheritdoc cref="Fill"/>
    public void Empty(Player player, EntitySlot place)
    {
        _database.Run($"delete from boost_place where player = {player.Id} and id = {place.Id}");
        _news.Tell(player, "slot:clear", place, null, []);
    }
}
