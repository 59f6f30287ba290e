using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Officers;

/// <summary>Crews that a player has put together and given a name, to seat them again later.</summary>
internal sealed class CrewPresets : ISlots
{
    private const int LongestName = 24;

    // Nothing is saved there yet.
    private const int NoPlace = -1;

    private readonly Database _database;
    private readonly Roster _roster;
    private readonly SlotNews _news;
    private readonly List<SlotSpec> _specs;

    public CrewPresets(Database database, Roster roster, SlotNews news, StaticTables tables)
    {
        (_database, _roster, _news) = (database, roster, news);
        _specs = [.. tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(spec => spec.SlotType == SlotType.OfficerPreset)];
        _database.Table("crew_preset (player text, id int, name text, crew text, place int, primary key (player, id)) without rowid");
    }

    public IEnumerable<EntitySlot> Of(Player player)
    {
        var saved = _database.All(
                $"select id, name, crew, place from crew_preset where player = {player.Id}",
                row => (Id: row.GetInt64(0), Name: row.GetString(1), Crew: JsonSerializer.Deserialize<long[]>(row.GetString(2))!, Place: row.GetInt32(3)))
            .ToDictionary(preset => preset.Id);
        return _specs.Places().Select(slot =>
        {
            slot.OfficerPresetSlotParams = new OfficerPresetSlotParams { Order = NoPlace };
            if (saved.TryGetValue(slot.Id, out var preset))
            {
                slot.OfficerPresetSlotParams = new OfficerPresetSlotParams { Name = preset.Name, OfficerIds = { preset.Crew }, Order = preset.Place };
            }

            return slot;
        });
    }

    public void Save(Player player, long slot, string name, long[] crew, int place)
    {
        var people = crew.Where(id => id > 0).ToList();
        var slots = Of(player).ToList();
        var isFree = place >= 0 && place < slots.Count && !slots.Exists(known => known.Id != slot && known.OfficerPresetSlotParams.Order == place);
        if (!isFree || !slots.Exists(known => known.Id == slot) || name.Length > LongestName || crew.Length > Roster.Seats || people.Distinct().Count() != people.Count
            || people.Exists(id => _roster.Find(player, id) is not { Level: > 0 }))
        {
            throw HomeRefused.Unknown();
        }

        _database.Run($"insert or replace into crew_preset (player, id, name, crew, place) values ({player.Id}, {slot}, {name}, {JsonSerializer.Serialize(crew)}, {place})");
        _news.Tell(player, "slot:update", slots.Find(known => known.Id == slot)!, null, new JsonObject { ["name"] = name, ["officer_ids"] = new JsonArray([.. crew]), ["order"] = place });
    }
}
