using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/get_alliance_bank_resources")]
internal sealed class GetBank(World world, Membership members, Bank bank) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.AllianceGetBankResources, new AllianceGetBankResourcesResponse { Items = { bank.Of(members.Own(player).Alliance.Id) } });
}
