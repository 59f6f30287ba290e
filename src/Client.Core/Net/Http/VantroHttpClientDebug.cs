using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>The requests of all clients, for inspection tools.</summary>
public static class VantroHttpClientDebug
{
    public static List<HttpJob> HttpJobs { get; } = new();
}
