using System.Collections.Generic;
using MessagePack;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Sinks;

/// <summary>A device introduces itself to the collector of analytics and gets a name there.</summary>
[Route("POST /sdk/collector/{game}/register")]
internal sealed class RegisterDevice : Handler
{
    private const string InstallationKey = "sys.client_generated_id";

    public override Reply Answer(Call call)
    {
        var known = call.Read(body => MessagePackSerializer.Deserialize<Dictionary<string, object?>>(body, Collected.Format));
        return Collected.Reply(true, null, $"device-{known?.GetValueOrDefault(InstallationKey)}", "client");
    }
}
