using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Http;

/// <summary>
/// Holds back requests whose answer is late on purpose, until the server's clock has come to that moment. It can be moved there, so that a test need not
/// wait.
/// </summary>
internal sealed class HeldBack(ServerClock clock)
{
    private readonly ConcurrentDictionary<HttpContext, Rest> _all = new();

    /// <summary>Path and transaction id of each that rests now; a request without an id has an empty one.</summary>
    public IEnumerable<(string Path, string Id)> Now => _all.Values.Where(IsResting).Select(static rest => (rest.Path, rest.Id));

    /// <param name="context">The request.</param>
    /// <param name="wait">Infinite for one that gets no answer.</param>
    public async Task Hold(HttpContext context, TimeSpan wait)
    {
        var began = clock.GetTimestamp();
        // Made first: until it is noted that the request rests, time stands still for whoever steps it.
        var end = Task.Delay(wait, clock, context.RequestAborted);
        _all[context] = new Rest(context.Request.Path, context.Request.Headers["X-TRANSACTION-ID"].ToString(), began, wait, context.RequestAborted);
        try
        {
            await end;
        }
        finally
        {
            _all.TryRemove(context, out _);
        }
    }

    private bool IsResting(Rest rest) => !rest.Gone.IsCancellationRequested && (rest.Wait == Timeout.InfiniteTimeSpan || clock.GetElapsedTime(rest.Began) < rest.Wait);

    private sealed record Rest(string Path, string Id, long Began, TimeSpan Wait, CancellationToken Gone);
}
