using System;
using System.Text;

namespace Vantro.Client.Telemetry;

/// <param name="CollectorUrl">Its root, without the path of the traces.</param>
/// <param name="MaxErrors">So many more failures than successes end the tracing.</param>
public readonly record struct TraceTransportNetworkConfig(string CollectorUrl, string HttpAuthHeaderValue, int MaxErrors, bool Compression)
{
    public static string BasicAuth(string userName, string password) => "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes($"{userName}:{password}"));

    /// <summary>The address, without the password.</summary>
    public override string ToString() => CollectorUrl;
}
