using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>The remote configuration of the client's SDK packages: nothing is to be reported anywhere.</summary>
[Route("GET /sdk/v1/{package}/{platform}/halvane_sdk_config.json")]
internal sealed class SdkConfiguration : Handler
{
    public override Reply Answer(Call call) => Reply.Json(new JsonObject { ["general"] = new JsonObject { ["config_freshness"] = 60 } });
}
