using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>That of the player's own alliance, whatever the body says.</summary>
[Route("POST /game/{instance}/starbase/get_entity_starbase_info")]
internal sealed class GetAllianceStation(World world, Membership members, AllianceStations stations) : GameHandler(world)
{
    protected override bool BringsState => false;

    protected override void Handle(Call call, Player player, GameReply reply) => stations.AddTo(reply, members.Own(player).Alliance);
}
