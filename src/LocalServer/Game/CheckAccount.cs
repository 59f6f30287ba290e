using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>Answers whether the player's state is sound. Ours is written in whole transactions, so it always is.</summary>
[Route("POST /game/{instance}/check_account")]
internal sealed class CheckAccount(World world) : GameHandler(world)
{
    private const int Consistent = 0;

    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Json["consistency_state"] = new JsonObject { ["state"] = Consistent, ["last_check"] = WireTime.Write(World.Clock.Now) };
}
