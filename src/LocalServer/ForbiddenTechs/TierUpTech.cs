using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.ForbiddenTechs;

[Route("POST /game/{instance}/forbidden_tech/tier_up")]
internal sealed class TierUpTech(World world, TechWorkbench workbench) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.AddOwn(
        EntityGroup.Types.Type.ForbiddenTechInstance, workbench.Try(player, call.Value<long>("forbidden_tech_id"), ForbiddenTechUpgradeType.ForbiddenTechUpgradeTier));
}
