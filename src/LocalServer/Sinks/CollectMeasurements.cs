using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>The service that draws curves of what the client measures.</summary>
[Route("POST /sdk/metrics/v1/metrics")]
internal sealed class CollectMeasurements(Reports reports) : Handler, IPreparing, IReport
{
    public override int LargestBody => Reports.LargestBody;

    public Task Prepare(Call call)
    {
        call.Read(body => reports.Add(((JsonArray)JsonNode.Parse(body)!["gauges"]!).Select(gauge => Reports.Report.From("measured", gauge))));
        return Task.CompletedTask;
    }

    public override Reply Answer(Call call) => Reply.Empty;
}
