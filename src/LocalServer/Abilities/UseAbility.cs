using System.Globalization;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Abilities;

[Route("POST /game/{instance}/activated_ability/use_ability")]
internal sealed class UseAbility(World world, ShipAbilities abilities) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Json["activated_ability_data"] = abilities.Use(
        player, Number(call.Value<JsonObject>("entity_ref"), "entity_id"), call.Value<long>("ability_id"), Number(call.Value<JsonObject>("target_params"), "target_id"));

    private static long Number(JsonObject reference, string name) => long.TryParse(reference[name]?.ToString(), CultureInfo.InvariantCulture, out var id) ? id : 0;
}
