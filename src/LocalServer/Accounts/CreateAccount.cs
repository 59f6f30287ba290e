using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Accounts;

/// <summary>The silent first start: a new person, a player and a password for this device. Other ways to sign in are kept beside it.</summary>
[Route("POST /accounts/v1/accounts/create_account/{platform}")]
internal sealed class CreateAccount(Platform platform, AccountBook accounts, Worlds worlds, AccountReplies replies, Credentials credentials) : PlatformHandler(platform)
{
    protected override Reply Handle(Call call)
    {
        var master = accounts.NewId();
        if (credentials.Given(call) is { } given && given.Source != AccountBook.DeviceSource)
        {
            credentials.Add(master, given.Source, given.Name, given.Secret);
        }

        var player = accounts.NewPlayer(master, worlds.Chosen(call.Form("instance_id")), call.Form("username"), call.Form("language"));
        return Success(replies.SignedIn(player, accounts.NewDevice(master)));
    }
}
