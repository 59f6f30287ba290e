using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Officers;

/// <summary>Refuses to sell officers: the client can ask for it, but in this game nobody is for sale.</summary>
[Route("POST /game/{instance}/officer/sell_officers")]
internal sealed class SellOfficers(World world) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => throw HomeRefused.Unknown();
}
