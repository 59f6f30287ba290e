using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Chat;

/// <summary>So that nobody's lines leave others without a word, or their panel.</summary>
internal sealed class ChatManners(ServerClock clock)
{
    private const int LinesAMinute = 20;
    private const int MostBreaks = 5;

    // Some scripts need three on one letter.
    private const int MostMarks = 4;

    private readonly Dictionary<string, Queue<DateTime>> _said = [];

    /// <summary>The line as others see it: not above or below its own place. Empty when there is nothing to see.</summary>
    public static string Tidy(string text)
    {
        var (tidy, marks, breaks) = (new StringBuilder(), 0, 0);
        foreach (var rune in text.Trim().EnumerateRunes())
        {
            var kind = Rune.GetUnicodeCategory(rune);
            marks = kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (rune.Value == '\n' ? ++breaks <= MostBreaks : marks <= MostMarks && kind != UnicodeCategory.Control)
            {
                tidy.Append(rune);
            }
        }

        return tidy.ToString().EnumerateRunes().Any(IsSeen) ? tidy.ToString() : "";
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

    // The Hangul fillers and the empty Braille pattern are letters without a shape.
    private static bool IsSeen(Rune rune) => !Rune.IsWhiteSpace(rune) && rune.Value is not (0x115F or 0x1160 or 0x3164 or 0xFFA0 or 0x2800)
        && Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark or UnicodeCategory.OtherNotAssigned);
}
