using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>Whether the player lets data be shared. The client takes exactly "true" or "false".</summary>
[Route("GET /privacy/v1/apps/{key}/user/{user}/data_sharing_consent")]
internal sealed class SharingConsent(SharedData sharedData, Sessions sessions) : Handler
{
    public override Reply Answer(Call call) => sessions.IsOf(call.Session, call.Path["user"])
        ? Reply.Json(JsonValue.Create(sharedData.IsGranted(call.Path["user"])))
        : throw Refusal.NotYours();
}
