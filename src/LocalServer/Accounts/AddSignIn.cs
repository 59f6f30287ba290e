using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/{master}/auth")]
internal sealed class AddSignIn(Platform platform, Credentials credentials) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        credentials.Add(master, call.Form("source"), call.Form("username"), call.Form("password"));
        return Success();
    }
}
