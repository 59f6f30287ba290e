using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Automation;

/// <summary>Answers the game, which asks again and again while its tester signs in with a browser.</summary>
[Route("GET /automation/users/fulfilledAuthToken/{id}")]
internal sealed class GetTesterToken(Testers testers) : Handler
{
    public override Reply Answer(Call call) => Reply.Json(testers.TakeToken(call.Path["id"]) is { } token
        ? new JsonObject { ["httpStatusCode"] = 200, ["authToken"] = token }
        : new JsonObject { ["httpStatusCode"] = 404, ["error"] = "Not signed in yet." });
}
