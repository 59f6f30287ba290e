using System.Globalization;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Abilities;

/// <summary>Does what <see cref="UseAbility"/> does, in the words of the fleets' own requests.</summary>
[Route("POST /game/{instance}/skill/use")]
internal sealed class UseSkill(World world, ShipAbilities abilities) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var target = call.Read(_ => (call.JsonBody["target_params"] as JsonObject)?["target_fleet_id"]?.ToString());
        reply.Json["activated_ability_data"] = abilities.Use(
            player, call.Read(_ => long.Parse(call.Text("entity_id"), CultureInfo.InvariantCulture)), call.Value<long>("skill_id"),
            long.TryParse(target, CultureInfo.InvariantCulture, out var id) ? id : 0);
    }
}
