using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Fleets;

/// <summary>The client asks for it when one of its fleets seems to stand still: every fleet under way is looked at anew.</summary>
[Route("POST /game/{instance}/fleet/unstick_ships")]
internal sealed class UnstickShips(World world, DeployedFleets fleets, Timetable timetable) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        foreach (var fleet in fleets.Of(player.Id))
        {
            if (fleet.Course is { } course)
            {
                timetable.Set<FleetMovesOn>(fleet.Id, course.NextTurn(World.Clock.Now));
            }
        }

        fleets.AddTo(reply, player);
    }
}
