using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

/// <summary>Gives a sign-in of this account to another one, whose session proves that it wants it.</summary>
[Route("POST /accounts/v1/accounts/{master}/auth/{source}/{name}")]
internal sealed class MoveSignIn(Platform platform, AccountBook accounts, Sessions sessions) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var signIn = accounts.FindSignIn(call.Path["source"], call.Typed("name"));
        if (signIn?.Master != master)
        {
            throw Refusal.NotYours();
        }

        accounts.MoveSignIn(signIn, sessions.Master(call.Form("target_session")));
        return Success();
    }
}
