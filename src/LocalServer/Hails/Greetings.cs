using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Hails;

/// <summary>What fleets call to each other. Whoever looks at the system sees it, and nobody remembers it.</summary>
internal sealed class Greetings(StaticTables tables, GamePush push, Wardrobe wardrobe, ProfileBook profiles, Timetable timetable, ServerClock clock, Random dice)
{
    private static readonly TimeSpan s_thought = TimeSpan.FromSeconds(3);

    private readonly List<Cosmetic> _known = [.. tables.Get<StaticSyncCosmeticsResponse>().Cosmetics.Where(cosmetic => cosmetic.Type == CosmeticType.HailingFrequency)];

    private readonly int _firstLevel = tables.Get<StaticSyncHailingFrequenciesConfResponse>().HailingFrequenciesConfig.MinimumLevelRequired;

    private readonly TimeSpan _pause = TimeSpan.FromSeconds(tables.Get<StaticSyncFleetConfResponse>().FleetConfig.HailingFrequenciesCooldownSeconds);
    private readonly ConcurrentDictionary<long, DateTime> _last = new();

    public void Send(Player player, FleetInSpace fleet, long greeting)
    {
        if (_known.Find(known => known.Id == greeting) is not { } known || (known.InventoryRequired && !wardrobe.Of(player).Contains(greeting))
            || profiles.Of(player).Level < _firstLevel)
        {
            throw OrderRefused.CantDo();
        }

        Send(fleet, greeting);
    }

    private void Send(FleetInSpace fleet, long greeting)
    {
        if (_last.TryGetValue(fleet.Id, out var last) && clock.Now < last + _pause)
        {
            throw OrderRefused.NotNow();
        }

        _last[fleet.Id] = clock.Now;
        push.PublishSystem(fleet.Instance, fleet.System, "hailing_frequencies:send", () => new JsonObject
        {
            ["target_id"] = fleet.Id, ["hf_id"] = greeting, ["hf_timestamp"] = WireTime.Write(clock.Now),
        });
    }

    /// <summary>One of the players nearby may be polite.</summary>
    public void ExpectAnswer(FleetInSpace fleet) =>
        timetable.Set<NeighbourAnswers>(fleet.Id, clock.Now + s_thought);

    public void Answer(FleetInSpace fleet)
    {
        var common = _known.FindAll(greeting => !greeting.InventoryRequired);
        Send(fleet, common[dice.Next(common.Count)].Id);
    }

    public bool CanSend(FleetInSpace fleet) => !_last.TryGetValue(fleet.Id, out var last) || clock.Now >= last + _pause;
}
