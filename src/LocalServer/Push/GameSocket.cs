using System;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Push;

[Route("GET /push/{instance}/ws/{player}")]
internal sealed class GameSocket(GamePush push, Sessions sessions) : SocketHandler
{
    public override void Admit(Call call)
    {
        if (sessions.Player(call.Query("session_id")).Id != call.Path["player"])
        {
            throw Refusal.NotYours();
        }
    }

    public override Task Serve(Call call, Func<Task<WebSocket>> open, CancellationToken stopping) =>
        push.Serve(call.Path["player"], call.Query("session_id"), open, stopping);
}
