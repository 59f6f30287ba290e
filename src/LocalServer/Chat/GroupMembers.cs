using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Chat;

[Route("GET /chat/v1/private-group/{account}/{group}")]
internal sealed class GroupMembers(Platform platform, PrivateGroups groups) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Success(new JsonObject
    {
        ["members"] = new JsonArray([.. groups.Members(call.Path["account"], call.Path["group"]).Select(member => JsonValue.Create(member))]),
    });
}
