using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Starbase;

[Route("POST /game/{instance}/starbase/upgrade")]
internal sealed class UpgradeModule(World world, Construction construction, AllianceWorks works) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var (module, level) = (call.Value<long>("module_id"), call.Value<int>("level"));
        if (AllianceStations.IsMeant(call))
        {
            works.Start(player, module, level);
        }
        else
        {
            construction.Start(player, module, level);
        }
    }
}
