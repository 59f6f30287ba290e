using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Automation;

/// <summary>What a game that is started by a service is to test: whether the player arrives at home.</summary>
[Route("GET /automation/config")]
internal sealed class GetFirstTest : Handler
{
    private const int AwaitObjectActive = 1;

    public override Reply Answer(Call call) => Reply.Json(new JsonArray(new JsonObject { ["CommandType"] = AwaitObjectActive, ["TargetPath"] = "sign/commander", ["Timeout"] = 60 }));
}
