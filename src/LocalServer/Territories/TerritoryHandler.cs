using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Territories;

/// <summary>A request about one territory. Whoever asks is the one who is signed in, whatever the body says.</summary>
internal abstract class TerritoryHandler(World world, TerritoryMap map) : GameHandler(world)
{
    protected sealed override void Handle(Call call, Player player, GameReply reply) =>
        Handle(call, player, map.Find(call.Value<long>("territory_id")) ?? throw Refusal.Malformed("There is no such territory."), reply);

    protected abstract void Handle(Call call, Player player, Territory territory, GameReply reply);
}
