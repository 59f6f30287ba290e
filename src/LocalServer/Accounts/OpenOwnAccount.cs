using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

/// <summary>
/// Lets the game of this data folder back into its account when it has lost what opens it: it gets a new device password. Without such an account the
/// answer is empty.
/// </summary>
[Route("POST " + Path)]
internal sealed class OpenOwnAccount(Platform platform, OwnAccount own, AccountBook accounts, ServerAddress address) : PlatformHandler(platform)
{
    public const string Path = "/accounts/v1/own_account";

    protected override Reply Handle(Call call)
    {
        Platform.CheckKey(call, address.OwnKey);
        if (own.Find() is not { } player)
        {
            return Success();
        }

        var (name, password) = accounts.NewDevice(player.Master);
        return Success(new JsonObject { ["instance_account"] = AccountReplies.Account(player), ["ad_hoc_username"] = name, ["ad_hoc_password"] = password });
    }
}
