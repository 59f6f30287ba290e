using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Chat;

/// <summary>Limits how much each player can write in a minute, and keeps each line in its place on the screen, so that nobody crowds out the others.</summary>
internal sealed class ChatManners(ServerClock clock)
{
    private const int LinesAMinute = 20;
    private const int MostBreaks = 5;

    private readonly Dictionary<string, Queue<DateTime>> _said = [];

    /// <summary>The line as others see it: not above or below its own place. Empty when there is nothing to see.</summary>
    public static string Tidy(string text)
    {
        var (tidy, marks, breaks) = (new StringBuilder(), 0, 0);
        foreach (var sign in text.Trim().EnumerateRunes())
        {
            var isBreak = Signs.IsBreak(sign);
            if (isBreak ? ++breaks > MostBreaks : Rune.IsControl(sign))
            {
                continue;
            }

            marks = Signs.CountMarks(marks, sign);
            if (marks <= Signs.MostMarks)
            {
                tidy.Append(sign);
            }
        }

        return tidy.ToString().EnumerateRunes().Any(Signs.IsSeen) ? tidy.ToString() : "";
    }

    public void Count(Player player)
    {
        if (!_said.TryGetValue(player.Id, out var said))
        {
            _said.Add(player.Id, said = new Queue<DateTime>());
        }

        while (said.TryPeek(out var time) && time < clock.Now - TimeSpan.FromMinutes(1))
        {
            said.Dequeue();
        }

        if (said.Count >= LinesAMinute)
        {
            throw new Refusal(29, "chat", "So many lines a minute are enough.");
        }

        said.Enqueue(clock.Now);
    }
}
