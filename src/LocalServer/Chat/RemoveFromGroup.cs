using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Chat;

/// <summary>Takes somebody off a private list, such as that of the muted. The client does so with a GET.</summary>
[Route("GET /chat/v1/private-group/{account}/{group}/{member}/delete")]
internal sealed class RemoveFromGroup(Platform platform, PrivateGroups groups) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        groups.Remove(call.Path["account"], call.Path["group"], call.Path["member"]);
        return Success();
    }
}
