using System.Text.Json.Nodes;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>Whether the player lets data be shared. The client takes exactly "true" or "false".</summary>
[Route("GET /privacy/v1/apps/{key}/user/{user}/data_sharing_consent")]
internal sealed class SharingConsent(SharedData sharedData) : Handler
{
    public override Reply Answer(Call call) => Reply.Json(JsonValue.Create(sharedData.IsGranted(call.Path["user"])));
}
