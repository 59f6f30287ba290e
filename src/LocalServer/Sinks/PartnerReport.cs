using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>What the libraries of other companies would send home: errors, installations, switches.</summary>
[Route("POST /sdk/partners/{service}")]
internal sealed class PartnerReport(Reports reports) : Handler, IPreparing, IReport
{
    public override int LargestBody => Reports.LargestBody;

    public Task Prepare(Call call)
    {
        reports.Add(call.Read(body => Reports.Report.From(call.Path["service"], JsonNode.Parse(body))));
        return Task.CompletedTask;
    }

    public override Reply Answer(Call call) => Reply.Empty;
}
