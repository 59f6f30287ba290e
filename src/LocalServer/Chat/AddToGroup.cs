using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Chat;

[Route("POST /chat/v1/private-group/{account}/{group}/{member}")]
internal sealed class AddToGroup(Platform platform, AccountBook accounts, PrivateGroups groups) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        if (accounts.Find(call.Path["member"]) == null)
        {
            throw Refusal.Malformed("Nobody has this id.");
        }

        groups.Add(call.Path["account"], call.Path["group"], call.Path["member"]);
        return Success();
    }
}
