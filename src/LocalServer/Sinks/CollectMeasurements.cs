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
        foreach (var gauge in JsonNode.Parse(call.Body)?["gauges"] as JsonArray ?? [])
        {
            reports.Add(new Reports.Report("measured", gauge!.AsObject().ToDictionary(member => member.Key, member => (object?)member.Value)));
        }

        return Reply.Empty;
    }
}
