/*
 * Passes the server context to GSService and carries the proxy settings of web sockets.
 */
using Vantro.Client.Core;

namespace Vantro.Networking.Core;

[NotBuilt]
public abstract class WebSocketsBase : GSService
{
    protected WebSocketsBase(ServerContext ctx) : base(ctx)
    {
    }

    public bool Proxy { get; set; }
    public string ProxyUrl { get; set; }
}
