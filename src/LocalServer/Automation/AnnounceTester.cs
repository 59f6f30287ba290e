/*
 * Records the posted preregistrationId with Testers, so that a sign-in under the same id within
 * five minutes is let in.
 */
using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Automation;

[Route("POST /automation/users/preregister")]
internal sealed class AnnounceTester(Testers testers) : Handler
{
    public override Reply Answer(Call call)
    {
        testers.Announce(call.Value<string>("preregistrationId"));
        return Reply.Json(new JsonObject { ["httpStatusCode"] = 200 });
    }
}
