using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>Analytics, crash reports and traces of the SDK packages.</summary>
[Route("POST /sdk/{report...}")]
internal sealed class SdkReport : Handler, IReport
{
    public override int LargestBody => RequestBody.Largest;

    public override Reply Answer(Call call) => Reply.Json(new System.Text.Json.Nodes.JsonObject());
}
