using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Http;

/// <summary>Requests of one session wait for each other, and only the first of them for everybody else's: whoever opens many lines gets no more of the server.</summary>
internal sealed class SessionTurns
{
    private readonly Dictionary<string, (SemaphoreSlim Gate, int Here)> _sessions = [];

    /// <param name="session">All who have none are one: a hundred strangers get no more of the server than a player.</param>
    public async Task<T> Run<T>(string session, Func<T> work)
    {
        var gate = Come(session);
        await gate.WaitAsync();
        try
        {
            return work();
        }
        finally
        {
            gate.Release();
            Go(session);
        }
    }

    private SemaphoreSlim Come(string session)
    {
        lock (_sessions)
        {
            var (gate, here) = _sessions.GetValueOrDefault(session, (new SemaphoreSlim(1), 0));
            _sessions[session] = (gate, here + 1);
            return gate;
        }
    }

    private void Go(string session)
    {
        lock (_sessions)
        {
            var (gate, here) = _sessions[session];
            _sessions[session] = (gate, here - 1);
            if (here == 1)
            {
                _sessions.Remove(session);
            }
        }
    }
}
