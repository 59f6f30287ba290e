using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

[Route("POST /accounts/v1/accounts/{master}/hardware")]
internal sealed class HardwareReport(Platform platform, Reports reports) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        reports.Add(call.Read(_ => Reports.Report.From("hardware", JsonNode.Parse(call.Form("content")))));
        return Success();
    }
}
