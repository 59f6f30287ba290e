using Orvex.LocalServer.Http;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/login/{platform}")]
internal sealed class Login(Platform platform, AccountBook accounts, AccountReplies replies, Credentials credentials, Maintenance maintenance) : PlatformHandler(platform)
{
    protected override Reply Handle(Call call)
    {
        if (maintenance.Closed() is { } closed)
        {
            return Success(closed, 400);
        }

        var given = credentials.Given(call) ?? throw Credentials.Unknown();
        var master = credentials.Check(given);
        var device = given.Source == AccountBook.DeviceSource ? (given.Name, given.Secret) : accounts.NewDevice(master);
        return Success(replies.SignedIn(accounts.PlayersOf(master)[0], device));
    }
}
