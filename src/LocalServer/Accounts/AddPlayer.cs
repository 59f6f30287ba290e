using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/{master}/instance_accounts")]
internal sealed class AddPlayer(Platform platform, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var instance = int.TryParse(call.Form("instance_id"), out var wanted) && wanted > 0 ? wanted : Player.FirstInstance;
        var player = accounts.NewPlayer(master, instance, call.Form("name"), call.Form("language"));
        return Success(new JsonObject { ["instance_account"] = AccountReplies.Account(player) });
    }
}
