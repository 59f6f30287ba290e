using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Territories;

/// <summary>What happens to territories, for those who listen: to one of them, or to all.</summary>
internal sealed class TerritoryNews(GamePush push, AccountBook accounts, AllianceBook alliances, AllianceNews news)
{
    public const string TakeoverChanged = "takeover:change";
    public const string Joined = "takeover:alliance_joined";
    public const string ScoresChanged = "takeover_scores:change";

    private const string All = "territory:global";
    private const int Fighting = 0;
    private const int Owning = 1;

    public static string ChannelOf(Territory territory) => string.Create(CultureInfo.InvariantCulture, $"territory:{territory.Id}");

    /// <summary>The worlds on which somebody would hear of it.</summary>
    public List<int> WhereHeard(Territory territory) => push.ListenersOf(ChannelOf(territory), All).Select(accounts.Find).OfType<Player>().Select(player => player.Instance).Distinct().ToList();

    /// <param name="joined">An alliance that has just come in, or 0.</param>
    /// <param name="winner">Whose the territory is when the fight is over, or 0.</param>
    public void TellTakeover(int instance, Takeover takeover, Func<Dictionary<long, int>> scores, string what, long joined, long winner) => Tell(instance, takeover.Territory, what, () =>
    {
        var sides = scores();
        return new JsonObject
        {
            ["territory_id"] = takeover.Territory.Id,
            ["start_time"] = WireTime.Write(takeover.Starts),
            ["end_time"] = WireTime.Write(takeover.Ends),
            ["scores"] = sides.ToJsonMap(side => side.Key, side => JsonValue.Create(side.Value)),
            ["alliance_ids"] = sides.ToJsonMap(side => side.Key, side => JsonValue.Create(side.Key)),
            ["joined_alliance_id"] = joined,
            ["winner_alliance_id"] = winner,
        };
    });

    public void TellOwner(int instance, Territory territory, long owner, long before) => Tell(instance, territory, "territory_owner:change",
        () => new JsonObject { ["territory_id"] = territory.Id, ["owner_id"] = owner, ["previous_owner_id"] = before });

    public void TellSlots(Alliance alliance, Func<AllianceSlots> read) => TellMembers(alliance, "alliance_territory_slots:change", () =>
    {
        var slots = read();
        return new JsonObject
        {
            ["alliance_id"] = slots.Alliance,
            ["slot_size"] = slots.Size,
            ["assigned_slots"] = slots.Territories.ToJsonMap(slot => slot.Key, slot => new JsonObject { ["territory_id"] = slot.Key, ["state"] = slot.Value ? Owning : Fighting }),
        };
    });

    /// <param name="isNew">It is on from now; else it has ended.</param>
    public void TellService(Alliance alliance, Territory territory, IEnumerable<long> services, bool isNew) => TellMembers(
        alliance, isNew ? "alliance_active_services:new" : "alliance_active_services:delete", () => new JsonObject
        {
            ["updated_services"] = new[] { territory }.ToJsonMap(own => own.Id, own => new JsonArray([.. services.Select(service =>
                new JsonObject { ["service_id"] = service, ["territory_id"] = own.Id, ["service_config"] = new JsonObject() })])),
        });

    public void TellOfJoining(Alliance alliance, Territory territory, Player by) => news.TellOthers(alliance.Id, by.Id, Notice(territory, NotificationTerritoryType.Join));

    public void TellOfAbandoning(Alliance alliance, Territory territory, Player? by) => news.TellOthers(alliance.Id, by?.Id ?? "", Notice(territory, NotificationTerritoryType.Abandon));

    private static Notification Notice(Territory territory, NotificationTerritoryType what) => new()
    {
        ProducerType = NotificationProducerType.Territory, TerritoryParams = new() { TerritoryId = territory.Id, TerritoryNotificationType = what },
    };

    private void Tell(int instance, Territory territory, string key, Func<JsonNode> data)
    {
        if (ListenersOf(instance, territory) is { Count: > 0 } players)
        {
            var news = data();
            players.ForEach(player => push.Send(player, key, news));
        }
    }

    /// <summary>Whoever is on another server sees the territories of others there.</summary>
    private void TellMembers(Alliance alliance, string key, Func<JsonNode> data)
    {
        if (alliances.Members(alliance.Id).FindAll(member => push.Hears(member.Player) && accounts.Find(member.Player) is { IsAway: false }) is { Count: > 0 } members)
        {
            var news = data();
            members.ForEach(member => push.Send(member.Player, key, news));
        }
    }

    /// <summary>Many listen to both, and hear it once.</summary>
    private List<string> ListenersOf(int instance, Territory territory) =>
        push.ListenersOf(ChannelOf(territory), All).Where(player => accounts.Find(player)?.Instance == instance).ToList();
}
