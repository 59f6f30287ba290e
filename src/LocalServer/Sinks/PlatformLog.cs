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
        call.Read(body => ((JsonArray)JsonNode.Parse(body)!).Select(entry => Reports.Report.From("log", entry)).ToList()).ForEach(reports.Add);

        return Success();
    }
}
