using System.Threading.Tasks;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Settings;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/login/{platform}")]
internal sealed class Login(Platform platform, AccountBook accounts, AccountReplies replies, Credentials credentials, Maintenance maintenance, Moves moves,
    OwnAccount own) : PlatformHandler(platform), IPreparing
{
    public Task Prepare(Call call) => credentials.Prepare(call, credentials.Given(call));

    protected override Reply Handle(Call call)
    {
        var given = credentials.Given(call) ?? throw Credentials.Unknown();
        var master = credentials.Check(call, given);
        own.HasSignedIn(call, master);
        var player = moves.Arrive(accounts.PlayersOf(master)[0]);
        if (maintenance.Closed(player.Instance) is { } closed)
        {
            return Success(closed, 400);
        }

        var device = given.Source == AccountBook.DeviceSource ? (given.Name, given.Secret) : accounts.NewDevice(master);
        var reply = replies.SignedIn(player, device);
        moves.TellEnd(player, reply);
        return Success(reply);
    }
}
