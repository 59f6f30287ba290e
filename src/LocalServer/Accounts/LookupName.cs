using System.Globalization;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

/// <summary>Finds a player by name.</summary>
[Route("GET /accounts/v1/actions/lookup_name/{instance}/{name}")]
internal sealed class LookupName(Platform platform, AccountBook accounts) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        var player = int.TryParse(call.Path["instance"], CultureInfo.InvariantCulture, out var instance) ? accounts.Search(instance, call.Typed("name")) : null;
        return player == null ? throw new Refusal(22, "account", "Nobody has this name.") : Success(new JsonObject { ["account"] = AccountReplies.Account(player) });
    }
}
