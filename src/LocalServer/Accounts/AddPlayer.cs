using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/{master}/instance_accounts")]
internal sealed class AddPlayer(Platform platform, AccountBook accounts, Worlds worlds) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var player = accounts.NewPlayer(master, worlds.Chosen(call.Form("instance_id"), level: 1), call.Form("name"), call.Form("language"));
        return Success(new JsonObject { ["instance_account"] = AccountReplies.Account(player) });
    }
}
