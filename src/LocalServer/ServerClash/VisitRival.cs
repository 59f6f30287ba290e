using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.ServerClash;

/// <summary>A player goes over to the rival's server, until the clash ends or the player goes home.</summary>
[Route("POST /contents/v1/server_transfer/{account}/event/{event}/instance/{world}")]
internal sealed class VisitRival(Platform platform, AccountBook accounts, Visits visits) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        _ = int.TryParse(call.Path["world"], CultureInfo.InvariantCulture, out var world);
        visits.Begin(accounts.Find(call.Path["account"])!, call.Path["event"], world);
        return Success(null, StartTransfer.Accepted);
    }
}
