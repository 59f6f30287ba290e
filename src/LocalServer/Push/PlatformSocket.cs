/*
 * Opens the platform's push line for one player's device. Admit compares the master of the player
 * in the path with that of the query's session and refuses when they differ; Serve registers the
 * socket with PlatformPush under both values.
 */
using System;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Push;

[Route("GET /chat-push/ws/{player}")]
internal sealed class PlatformSocket(PlatformPush push, Sessions sessions, AccountBook accounts) : SocketHandler
{
    public override void Admit(Call call)
    {
        if (accounts.Find(call.Path["player"])?.Master != sessions.Master(call.Query("session_id")))
        {
            throw Refusal.NotYours();
        }
    }

    public override Task Serve(Call call, Func<Task<WebSocket>> open, CancellationToken stopping) =>
        push.Serve(call.Path["player"], call.Query("session_id"), open, stopping);
}
