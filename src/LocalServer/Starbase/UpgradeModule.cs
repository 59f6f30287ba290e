using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Starbase;

[Route("POST /game/{instance}/starbase/upgrade")]
internal sealed class UpgradeModule(World world, Construction construction) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => construction.Start(player, call.Value<long>("module_id"), call.Value<int>("level"));
}
