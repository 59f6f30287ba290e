using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/get_alliance_territory_slots")]
internal sealed class GetTerritorySlots(World world, Membership members, TerritoryViews views) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var slots = views.Slots(members.Own(player).Alliance);
        if (player.IsAway)
        {
            // None of what the player sees there belongs to that alliance.
            slots.AssignedSlots.Clear();
        }

        reply.Add(EntityGroup.Types.Type.TerritoryAllianceSlots, new AllianceTerritorySlotsResponse { AllianceTerritorySlots = slots });
    }
}
