using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Which people are in the game. As soon as there is somebody, the neighbours begin to look round.</summary>
internal sealed class Presence(AccountBook accounts, GamePush push, Timetable timetable, ServerClock clock) : IPlayerState
{
    private static readonly TimeSpan s_firstLook = TimeSpan.FromSeconds(5);

    /// <summary>Whoever has asked for help and gone still gets it.</summary>
    private static readonly TimeSpan s_farewell = TimeSpan.FromMinutes(3);

    /// <summary>A line that breaks is there again after that.</summary>
    private static readonly TimeSpan s_blink = TimeSpan.FromSeconds(30);

    private readonly ConcurrentDictionary<string, DateTime> _last = new();
    private readonly ConcurrentDictionary<string, DateTime> _came = new();

    public void AddTo(GameReply reply, Player player)
    {
        _last[player.Id] = clock.Now;
        _came.TryAdd(player.Id, clock.Now);
        timetable.SetUnlessPlanned<NeighboursLookRound>("", clock.Now + s_firstLook);
    }

    /// <summary>The players who are here or were so a moment ago.</summary>
    public List<Player> People()
    {
        foreach (var (player, last) in _last)
        {
            var isLongAgo = last + s_farewell < clock.Now;
            if (push.Hears(player))
            {
                if (isLongAgo)
                {
                    // The machine slept with the game open: whoever has woken it has just come.
                    _came[player] = clock.Now;
                }

                _last[player] = clock.Now;
            }
            else if (isLongAgo)
            {
                End(player);
            }
        }

        return [.. _last.Keys.Select(accounts.Find).OfType<Player>()];
    }

    public void End(string player)
    {
        _last.TryRemove(player, out _);
        _came.TryRemove(player, out _);
    }

    public TimeSpan StayOf(Player player) => clock.Now - _came.GetValueOrDefault(player.Id, clock.Now);

    public bool IsHere(string player) => _last.ContainsKey(player);

    /// <summary>Whether the player is here, and not only was a moment ago.</summary>
    public bool IsHereNow(string player) => push.Hears(player) || _last.GetValueOrDefault(player) + s_blink > clock.Now;
}
