using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Accounts;

/// <summary>The older way to begin: an account first, its sessions by requests of their own.</summary>
[Route("POST /accounts/v1/accounts")]
internal sealed class NewMasterAccount(Platform platform, AccountBook accounts, Worlds worlds, Credentials credentials, NewcomerPace pace) : PlatformHandler(platform), IPreparing
{
    public Task Prepare(Call call) => credentials.PrepareNew(call, Given(call));

    public override string SessionOf(Call call) => NewcomerPace.Row;

    // Before the slow hash of a password.
    public override void Admit(Call call)
    {
        base.Admit(call);
        pace.Count(call);
    }

    protected override Reply Handle(Call call)
    {
        var master = accounts.NewId();
        if (Given(call) is { } given)
        {
            credentials.Add(call, master, given);
        }

        var player = accounts.NewPlayer(master, worlds.Chosen(call.Form("instance_id")), call.Form("name"), call.Form("language"));
        var device = accounts.NewDevice(master);
        return Success(new JsonObject
        {
            ["instance_account"] = AccountReplies.Account(player),
            ["extra"] = new JsonObject { ["device_username"] = device.Name, ["device_password"] = device.Password },
        });
    }

    private static (string Source, string Name, string Secret)? Given(Call call) =>
        (call.Form("extra_username") is { Length: > 0 } user ? user : call.Form("email")) is { Length: > 0 } name ? (call.Form("source"), name, call.Form("password")) : null;
}
