using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>The failures that the client finds worth telling.</summary>
[Route("POST /logging")]
internal sealed class PlatformLog(Platform platform, Reports reports) : PlatformHandler(platform)
{
    protected override Reply Handle(Call call)
    {
        foreach (var entry in JsonNode.Parse(call.Body) as JsonArray ?? [])
        {
            reports.Add(new Reports.Report("log", entry!.AsObject().ToDictionary(member => member.Key, member => (object?)member.Value)));
        }

        return Success();
    }
}
