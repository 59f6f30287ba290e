using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

[Route("GET /accounts/v1/accounts/{master}/auth")]
internal sealed class ListSignIns(Platform platform, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master) => Success(new JsonObject
    {
        ["sharding"] = new JsonArray([.. accounts.SignInsOf(master).Select(signIn => new JsonObject
        {
            ["master_id"] = signIn.Master,
            ["username"] = signIn.Name,
            ["source"] = signIn.Source,
            ["created"] = signIn.Created,
        })]),
    });
}
