using System;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Http;

/// <summary>Accepts the websockets of one path.</summary>
internal abstract class SocketHandler : IRouted
{
    public abstract void Admit(Call call);

    public Reply Refuse(Call call, Refusal refusal) => Reply.Text(refusal.Message, status: 401);

    /// <summary>Returns when the connection has ended.</summary>
    /// <param name="call">The request that was admitted.</param>
    /// <param name="open">Tells the client that it is connected. From then on it misses nothing.</param>
    /// <param name="stopping">The server ends.</param>
    public abstract Task Serve(Call call, Func<Task<WebSocket>> open, CancellationToken stopping);
}
