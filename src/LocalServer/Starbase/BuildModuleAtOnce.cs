using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Starbase;

[Route("POST /game/{instance}/starbase/instant_build_module")]
internal sealed class BuildModuleAtOnce(World world, Construction construction, AllianceWorks works) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var (module, level) = (call.Value<long>("module_id"), call.Value<int>("level"));
        if (!AllianceStations.IsMeant(call))
        {
            construction.BuildAtOnce(player, module, level);
        }
        else if (module == AllianceStations.Keel)
        {
            works.Found(player);
        }
        else
        {
            throw HomeRefused.Unknown();
        }
    }
}
