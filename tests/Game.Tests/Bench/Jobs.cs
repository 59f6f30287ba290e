using System;
using System.Threading;
using Vantro.Engine;

namespace Orvex.Game.Tests.Bench;

/// <summary>What client and engine do beside the frames.</summary>
internal static class Jobs
{
    /// <summary>Only what hangs takes so long, on whatever machine.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <summary>Waits for all of them, before the folder goes in which they write: none may disturb the next game.</summary>
    public static void Await()
    {
        if (!SpinWait.SpinUntil(static () => Activity.Names.Count == 0, Patience))
        {
            var left = string.Join(", ", Activity.Names);
            // Or each later game of this process would be blamed for them.
            Activity.Forget();
            throw new TimeoutException($"This doesn't end with its game: {left}");
        }
    }
}
