using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("GET /accounts/v1/accounts/{master}/instance_accounts")]
internal sealed class ListPlayers(Platform platform, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Success(new JsonObject
    {
        ["accounts"] = new JsonArray([.. accounts.PlayersOf(master).Select(AccountReplies.Account)]),
    });
}
