using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Accounts;

/// <summary>The older way to begin: an account first, its sessions by requests of their own.</summary>
[Route("POST /accounts/v1/accounts")]
internal sealed class NewMasterAccount(Platform platform, AccountBook accounts, Worlds worlds, Credentials credentials, NewcomerPace pace)
    : NewcomerHandler(platform, accounts, worlds, credentials, pace, nameField: "name")
{
    protected override (string Source, string Name, string Secret)? Given(Call call) =>
        (call.Form("extra_username") is { Length: > 0 } user ? user : call.Form("email")) is { Length: > 0 } name ? (call.Form("source"), name, call.Form("password")) : null;

    protected override JsonObject Welcome(Call call, Player player, (string Name, string Password) device) => new()
    {
        ["instance_account"] = AccountReplies.Account(player),
        ["extra"] = new JsonObject { ["device_username"] = device.Name, ["device_password"] = device.Password },
    };
}
