using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.ForbiddenTechs;

/// <summary>Tells how likely a try to improve a forbidden tech succeeds, and nothing else: screens ask again whenever the player adds something.</summary>
[Route("POST /game/{instance}/forbidden_tech/get_chances")]
internal sealed class TellTechChances(World world, TechWorkbench workbench) : GameHandler(world)
{
    protected override bool BringsState => false;

    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.AddOwn(EntityGroup.Types.Type.ForbiddenTechChances, workbench.ChancesOf(player, call.Value<long>("forbidden_tech_id")));
}
