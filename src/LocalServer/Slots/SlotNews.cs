using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Slots;

/// <summary>Tells a player what has changed in one of the player's places.</summary>
internal sealed class SlotNews(GamePush push)
{
    /// <param name="player">Whose place it is.</param>
    /// <param name="news">The name of the push.</param>
    /// <param name="place">The place.</param>
    /// <param name="item">What lies in it now.</param>
    /// <param name="terms">On what terms.</param>
    public void Tell(Player player, string news, EntitySlot place, long? item, JsonObject terms) => push.Send(player.Id, news, Describe(place, item, terms));

    /// <summary>Tells a member what has changed in a place of the alliance.</summary>
    /// <inheritdoc cref="Tell"/>
    public void TellMember(Player player, string news, EntitySlot place, long? item, JsonObject terms) => push.SendToMember(player.Id, news, Describe(place, item, terms));

    private static JsonObject Describe(EntitySlot place, long? item, JsonObject terms) => new()
    {
        ["slot_id"] = place.Id, ["slot_spec_id"] = place.SlotSpecId, ["slot_item_id"] = item, ["slot_type"] = (int)place.SlotType, [NameOfTerms(place)] = terms,
    };

    /// <summary>A place that is still empty may have none.</summary>
    private static string NameOfTerms(EntitySlot place) => EntitySlot.Descriptor.FindFieldByNumber((int)place.ParamsCase)?.Name ?? "consumable_slot_params";
}
