using System.Net.WebSockets;
using System.Threading;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Http;

/// <summary>Accepts the websockets of one path.</summary>
internal abstract class SocketHandler : IRouted
{
    /// <summary>Throws a <see cref="Refusal"/> when the caller may not listen here.</summary>
    public abstract void Admit(Call call);

    public Reply Refuse(Call call, Refusal refusal) => Reply.Text(refusal.Message, status: 401);

    /// <summary>Returns when the connection has ended.</summary>
    public abstract Task Serve(Call call, WebSocket socket, CancellationToken stopping);
}
