using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>The service that draws curves of what the client measures.</summary>
[Route("POST /sdk/metrics/v1/metrics")]
internal sealed class CollectMeasurements(Reports reports) : Handler
{
    public override Reply Answer(Call call)
    {
        call.Read(body => ((JsonArray)JsonNode.Parse(body)!["gauges"]!).Select(gauge => Reports.Report.From("measured", gauge)).ToList()).ForEach(reports.Add);

        return Reply.Empty;
    }
}
