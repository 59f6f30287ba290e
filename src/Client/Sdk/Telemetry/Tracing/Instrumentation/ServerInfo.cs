/*
 * Splits an address into host and port by plain text search, dropping the scheme and everything
 * from the first slash after it.
 */
using System;
using System.Globalization;

namespace Vantro.Client.Telemetry;

/// <summary>The server of an address, with its port if that is named.</summary>
public readonly record struct ServerInfo(string Name, ushort? OptPort)
{
    const string SchemeEnd = "://";

    public static ServerInfo ExtractServerInfo(string rootUrl)
    {
        var scheme = rootUrl.IndexOf(SchemeEnd, StringComparison.Ordinal);
        // Without a scheme the whole text is the name, even if it holds a port.
        if (scheme < 0)
            return new ServerInfo(rootUrl, null);

        var host = rootUrl[(scheme + SchemeEnd.Length)..].Split('/')[0];
        var colon = host.IndexOf(':');
        // host:8443 gives host and 8443; host:70000 exceeds a ushort and gives host without a
        // port.
        return colon < 0
            ? new ServerInfo(host, null)
            : new ServerInfo(host[..colon], ushort.TryParse(host[(colon + 1)..], NumberStyles.None, CultureInfo.InvariantCulture, out var port) ? port : null);
    }
}
