using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.ServerTransfer;

/// <summary>Whoever an event has taken to another server goes home.</summary>
[Route("POST /accounts/v1/accounts/instance_accounts/{account}/recall_home_server")]
internal sealed class RecallHome(Platform platform, AccountBook accounts, Moves moves) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        moves.GoHome(accounts.Find(call.Path["account"])!);
        return Success(null, StartTransfer.Accepted);
    }
}
