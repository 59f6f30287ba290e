using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("POST /accounts/v1/accounts/{master}/auth/{source}/{name}/delete")]
internal sealed class RemoveSignIn(Platform platform, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var signIn = accounts.FindSignIn(call.Path["source"], call.Typed("name"));
        if (signIn?.Master != master)
        {
            throw Refusal.NotYours();
        }

        if (accounts.SignInsOf(master).Count == 1)
        {
            throw new Refusal(19, "account", "The last sign-in stays: nobody could open the account again.");
        }

        accounts.RemoveSignIn(signIn);
        return Success();
    }
}
