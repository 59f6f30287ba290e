using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/get_territory_takeover")]
internal sealed class GetTakeover(World world, TerritoryMap map, TerritoryViews views, Timetable timetable) : TerritoryHandler(world, map)
{
    protected override void Handle(Call call, Player player, Territory territory, GameReply reply)
    {
        reply.Add(EntityGroup.Types.Type.TerritoryTakeover, new TerritoryTakeoverResponse { TerritoryTakeover = views.Takeover(player.Instance, territory) });

        // Whoever asks for one looks at it.
        ScoresGoOn.Watch(timetable, territory, World.Clock.Now);
    }
}
