using System;
using System.Linq;
using Orvex.LocalServer.Minigames;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Plays the next duel now and then.</summary>
sealed class WinsDuels : IHabit
{
    static readonly TimeSpan s_pause = TimeSpan.FromHours(6);

    DateTime _next;

    public Source Source => Source.Events;

    public bool Do(Commander commander)
    {
        if (commander.Now < _next)
            return false;
        var stages = commander.Get<StageBook>();
        // A stage that was won counts again, but pays only once.
        var open = stages.Describe(commander.Player).Games.SelectMany(static game => game.Stages).FirstOrDefault(static stage => stage is { Locked: false, Score: 0 });
        if (open == null || !commander.Try(() => stages.Win(commander.Player, open.ConfigId, 2)))
            return false;
        _next = commander.Now + s_pause;
        commander.Tell($"duel {open.ConfigId}");
        return true;
    }
}
