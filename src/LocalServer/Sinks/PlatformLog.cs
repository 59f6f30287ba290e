using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>The failures that the client finds worth telling.</summary>
[Route("POST /logging")]
internal sealed class PlatformLog(Platform platform, Reports reports) : PlatformHandler(platform), IPreparing, IReport
{
    public override int LargestBody => Reports.LargestBody;

    public Task Prepare(Call call)
    {
        call.Read(body => reports.Add(((JsonArray)JsonNode.Parse(body)!).Select(entry => Reports.Report.From("log", entry))));
        return Task.CompletedTask;
    }

    protected override Reply Handle(Call call) => Success();
}
