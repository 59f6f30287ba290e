using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>The station of the player's own alliance, whatever the body names, and what is being built there.</summary>
[Route("POST /game/{instance}/starbase/get_entity_starbase_info")]
internal sealed class GetAllianceStation(World world, Membership members, AllianceStations stations, AllianceProducers producers, SlotBook slots, AllianceMoves moves) : GameHandler(world)
{
    private const int MooringsToName = 3;

    protected override bool BringsState => false;

    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var alliance = members.Own(player).Alliance;
        reply.AddOwn(EntityGroup.Types.Type.EntitySlotsData, slots.Of(player, SlotType.Worker));
        reply.Json["starbase"] = stations.Describe(alliance);
        reply.Json["starbase_modules"] = stations.Modules(alliance.Id).ToJsonMap(static module => module.Id, static module => new JsonObject { ["level"] = module.Level });
        reply.Json["resource_harvesters"] = producers.Describe(alliance);
        reply.Json["free_moorings"] = new JsonArray([.. moves.FindMoorings(player, alliance).Take(MooringsToName).Select(static star => JsonValue.Create(star))]);
    }
}
