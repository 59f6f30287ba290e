using System;
using System.Collections.Generic;
using System.Threading;

namespace Orvex.LocalServer.Http;

/// <summary>
/// The memory for all bodies that arrive or wait at a time. Without a limit a few hundred large ones would take the whole machine's. When it is full, whoever has been sending longest
/// gives way: nobody can keep the others out by never coming to an end.
/// </summary>
/// <param name="most">Bytes.</param>
/// <param name="turns">How many may do at a time what costs much memory or time.</param>
/// <param name="mostInAMinute">Bytes that may come one after the other. Whoever sends more has to come again later.</param>
internal sealed class BodyRoom(long most, int turns, long mostInAMinute = long.MaxValue)
{
    private const int Minute = 60_000;

    private readonly Lock _gate = new();
    private readonly List<Turn> _sending = [];
    private long _taken;
    private long _lately;
    private long _minuteEnds;

    public SemaphoreSlim Turns { get; } = new(turns);

    public void Take(Turn sender, int length)
    {
        lock (_gate)
        {
            if (!sender.HasGivenWay && !_sending.Contains(sender))
            {
                _sending.Add(sender);
            }

            sender.Held += length;
            _taken += length;
            if (IsEnough(length))
            {
                GiveWay(sender);
            }

            while (_taken > most && _sending.Count > 0)
            {
                GiveWay(_sending[0]);
            }
        }
    }

    /// <summary>All of it has come, and is soon dealt with.</summary>
    public void HasCome(Turn sender)
    {
        lock (_gate)
        {
            _sending.Remove(sender);
        }
    }

    public void GiveBack(Turn sender)
    {
        lock (_gate)
        {
            Free(sender);
        }
    }

    private bool IsEnough(int length)
    {
        if (Environment.TickCount64 >= _minuteEnds)
        {
            (_minuteEnds, _lately) = (Environment.TickCount64 + Minute, 0);
        }

        _lately += length;
        return _lately > mostInAMinute;
    }

    private void GiveWay(Turn sender)
    {
        sender.GiveWay();
        Free(sender);
    }

    private void Free(Turn sender)
    {
        _sending.Remove(sender);
        _taken -= sender.Held;
        sender.Held = 0;
    }
}
