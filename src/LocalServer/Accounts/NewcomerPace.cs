using System;
using System.Collections.Generic;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

/// <summary>How many strangers can begin to play in a minute: more would fill the galaxy for all. The game of this data folder never waits.</summary>
internal sealed class NewcomerPace(ServerAddress address, ServerClock clock)
{
    public const int MostInAMinute = 25;

    /// <summary>Where they wait for each other. Whoever comes back doesn't wait for them.</summary>
    public const string Row = "newcomers";

    private readonly Queue<long> _came = new();

    public void Count(Call call)
    {
        if (Platform.HasKey(call, address.OwnKey))
        {
            return;
        }

        while (_came.TryPeek(out var time) && clock.GetElapsedTime(time) >= TimeSpan.FromMinutes(1))
        {
            _came.Dequeue();
        }

        if (_came.Count >= MostInAMinute)
        {
            throw Refusal.Busy();
        }

        _came.Enqueue(clock.GetTimestamp());
    }
}
