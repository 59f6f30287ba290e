using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/{master}/auth")]
internal sealed class AddSignIn(Platform platform, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        accounts.AddSignIn(master, call.Form("source"), call.Form("username"), call.Form("password"));
        return Success();
    }
}
