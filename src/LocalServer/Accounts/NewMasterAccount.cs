using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Accounts;

/// <summary>The older way to begin: an account first, its sessions by requests of their own.</summary>
[Route("POST /accounts/v1/accounts")]
internal sealed class NewMasterAccount(Platform platform, AccountBook accounts, Worlds worlds, Credentials credentials) : PlatformHandler(platform)
{
    protected override Reply Handle(Call call)
    {
        var master = accounts.NewId();
        var name = call.Form("extra_username") is { Length: > 0 } user ? user : call.Form("email");
        if (name is not "")
        {
            credentials.Add(master, call.Form("source"), name, call.Form("password"));
        }

        var player = accounts.NewPlayer(master, worlds.Chosen(call.Form("instance_id")), call.Form("name"), call.Form("language"));
        var device = accounts.NewDevice(master);
        return Success(new JsonObject
        {
            ["instance_account"] = AccountReplies.Account(player),
            ["extra"] = new JsonObject { ["device_username"] = device.Name, ["device_password"] = device.Password },
        });
    }
}
