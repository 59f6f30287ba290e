using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.Tournaments;

/// <summary>The slot for the key of the station's hold, in which treasure gathers. It has a time while the hold is full: so long it can be opened.</summary>
internal sealed class HoldWaits(Milestones milestones, SlotNews news, StaticTables tables) : ISlots
{
    /// <summary>The events that fill it, and that count its keys.</summary>
    private const string Filling = "vault";

    private const string Opening = "vault_prize";

    private readonly List<SlotSpec> _specs = [.. tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(static spec => spec.ConsumableSlotSpecParams?.AllowedConsumableType == ConsumableType.Treasury)];

    public IEnumerable<EntitySlot> Of(Player player)
    {
        var closes = ClosesFor(player);
        return _specs.Places().Select(slot =>
        {
            slot.ConsumableSlotParams = new ConsumableSlotParams { ExpiryTime = closes is { } time ? Timestamp.FromDateTime(time) : null };
            return slot;
        });
    }

    /// <summary>Tells each of the players for whom the action fills the hold, opens it or ends its time.</summary>
    public void Follow(IReadOnlyCollection<Player> players, Action change)
    {
        var before = players.Select(ClosesFor).ToList();
        change();
        foreach (var (player, closed) in players.Zip(before))
        {
            var closes = ClosesFor(player);
            if (closes != closed)
            {
                news.Tell(player, closes == null ? "slot:clear" : "slot:update", _specs.Places().First(), null, closes is { } time ? new JsonObject { ["expiry_time"] = WireTime.Write(time) } : []);
            }
        }
    }

    private DateTime? ClosesFor(Player player) => milestones.Reached(player, Opening) == null ? milestones.Reached(player, Filling)?.Closes : null;
}
