using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Starbase;

/// <summary>Spends a token for some peace: nobody can attack the station then. How long it lasts and what it protects, the tables say.</summary>
[Route("POST /game/{instance}/resources/use_shield_token")]
internal sealed class UseShieldToken(World world, Truces truces) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => truces.Begin(player, call.Value<long>("resource_id"));
}
