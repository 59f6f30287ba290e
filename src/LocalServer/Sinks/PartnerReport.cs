using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>What the libraries of other companies would send home: errors, installations, switches.</summary>
[Route("POST /sdk/partners/{service}")]
internal sealed class PartnerReport(Reports reports) : Handler
{
    public override Reply Answer(Call call)
    {
        reports.Add(call.Read(body => Reports.Report.From(call.Path["service"], JsonNode.Parse(body))));
        return Reply.Empty;
    }
}
