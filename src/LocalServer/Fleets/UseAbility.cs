using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

/// <summary>Leaping and towing go with a course. Other abilities have no row in activated_ability_specs.xml yet, so no ship has one.</summary>
[Route("POST /game/{instance}/activated_ability/use_ability")]
[Route("POST /game/{instance}/skill/use")]
internal sealed class UseAbility(World world) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => throw OrderRefused.CantDo();
}
