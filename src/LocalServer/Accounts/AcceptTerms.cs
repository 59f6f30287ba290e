using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/{master}/instance_accounts/{account}/tos")]
internal sealed class AcceptTerms(Platform platform, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        accounts.AcceptTerms(accounts.Find(call.Path["account"])!);
        return Success();
    }
}
