using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.ServerTransfer;

[Route("POST /accounts/v1/accounts/{master}/instance_accounts/{account}/transfer/{world}")]
internal sealed class StartTransfer(Platform platform, AccountBook accounts, Moves moves) : MemberHandler(platform)
{
    public const int Accepted = 202;

    protected override Reply Handle(Call call, string master)
    {
        _ = int.TryParse(call.Path["world"], CultureInfo.InvariantCulture, out var world);
        moves.Begin(accounts.Find(call.Path["account"])!, world);
        return Success(null, Accepted);
    }
}
