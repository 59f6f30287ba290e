using System;
using System.Threading.Tasks;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Accounts;

/// <summary>
/// How many strangers can begin to play in a minute: more would fill the galaxy for all. Who comes too early waits in a row, so that nobody who goes on asking keeps the others out. Games that know
/// this data folder never wait.
/// </summary>
internal sealed class NewcomerPace(ServerAddress address, ServerClock clock)
{
    public const int MostInAMinute = 25;

    private static readonly TimeSpan s_minute = TimeSpan.FromMinutes(1);

    private readonly FairTurns _row = new(1, clock);
    private readonly long _start = clock.GetTimestamp();

    /// <summary>Up to when places are taken, since the start. Those of the last minute are there at once.</summary>
    private TimeSpan _taken = -s_minute;

    /// <summary>How many stand in the row.</summary>
    public int Waiting => _row.Count;

    /// <summary>Returns when it is the caller's turn. Who hangs up before leaves the row and takes no place.</summary>
    public Task Take(Call call) => Platform.IsOfThisFolder(call, address) ? Task.CompletedTask : _row.Run(call.Line, async () =>
    {
        var now = clock.GetElapsedTime(_start);
        var next = (_taken > now - s_minute ? _taken : now - s_minute) + s_minute / MostInAMinute;
        if (next > now)
        {
            await Task.Delay(next - now, clock, call.Gone);
        }

        return _taken = next;
    }, call.Gone);
}
