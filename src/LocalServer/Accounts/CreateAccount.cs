using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Accounts;

/// <summary>The silent first start, which also signs the new player in.</summary>
[Route("POST /accounts/v1/accounts/create_account/{platform}")]
internal sealed class CreateAccount(Platform platform, AccountBook accounts, Worlds worlds, AccountReplies replies, Credentials credentials, OwnAccount own, NewcomerPace pace)
    : NewcomerHandler(platform, accounts, worlds, credentials, pace, nameField: "username")
{
    private readonly Credentials _credentials = credentials;

    protected override (string Source, string Name, string Secret)? Given(Call call) =>
        _credentials.Given(call) is { } given && given.Source != AccountBook.DeviceSource ? given : null;

    protected override JsonObject Welcome(Call call, Player player, (string Name, string Password) device)
    {
        own.HasSignedIn(call, player.Master);
        return replies.SignedIn(player, device);
    }
}
