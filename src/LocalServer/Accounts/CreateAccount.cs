using System.Threading.Tasks;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Accounts;

/// <summary>The silent first start: a new person, a player and a password for this device. Other ways to sign in are kept beside it.</summary>
[Route("POST /accounts/v1/accounts/create_account/{platform}")]
internal sealed class CreateAccount(Platform platform, AccountBook accounts, Worlds worlds, AccountReplies replies, Credentials credentials, OwnAccount own, NewcomerPace pace) : PlatformHandler(platform), IPreparing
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

        var player = accounts.NewPlayer(master, worlds.Chosen(call.Form("instance_id")), call.Form("username"), call.Form("language"));
        own.HasSignedIn(call, master);
        return Success(replies.SignedIn(player, accounts.NewDevice(master)));
    }

    private (string Source, string Name, string Secret)? Given(Call call) =>
        credentials.Given(call) is { } given && given.Source != AccountBook.DeviceSource ? given : null;
}
