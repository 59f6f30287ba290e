using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Battles;

[Route("POST /game/{instance}/journals/get")]
internal sealed class GetJournal(World world, Journals journals) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Json["journal"] = journals.Find(player, call.Value<long>("journal_id")) ?? throw Refusal.Malformed("You have no such report.");
}
