using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;

namespace Orvex.LocalServer.Control;

/// <summary>Gives a mission, which begins anew for those who know it already.</summary>
internal sealed class GiveMission(MissionBook book, MissionDesk desk, MissionLog log) : Gift
{
    public override string Usage => "mission ID";

    public override void Hand(Player player, ReadOnlySpan<string> words) => desk.Begin(player, book.Find(long.Parse(words[0], CultureInfo.InvariantCulture)) ?? throw new FormatException());

    /// <summary>Whoever has everything needs nobody to show what to press, as if they had said so themselves. That opens the whole screen.</summary>
    public override void HandAll(Player player)
    {
        foreach (var errand in log.Of(player))
        {
            if (book.Find(errand.Mission) is not { Shortcuts: [var shortcut, ..] } || errand.History.Contains(shortcut))
            {
                continue;
            }

            if (errand.State == MissionState.InProgress)
            {
                desk.Skip(player, errand with { Step = shortcut });
            }
            else
            {
                log.Store(player, errand with { History = [.. errand.History, shortcut] });
            }
        }
    }
}
