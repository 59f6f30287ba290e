using System;
using System.Globalization;
using System.Linq;
using System.Text;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Accounts;

/// <summary>What a player may be called: all others read it in their lists and on the map.</summary>
internal static class PlayerName
{
    private const int Longest = 30;

    /// <summary>Letters of some languages join or part by them.</summary>
    private static readonly Rune[] s_joiners = [new('\u200C'), new('\u200D')];

    /// <summary>The name without blanks around it.</summary>
    public static string Check(string wanted)
    {
        var name = wanted.Trim();
        if (new StringInfo(name).LengthInTextElements > Longest || name.Length > Longest * 4)
        {
            throw Refused($"A name has up to {Longest} letters.");
        }

        return name.EnumerateRunes().All(IsShown) && name.EnumerateRunes().Any(Rune.IsLetterOrDigit) && !Signs.PileUp(name)
            ? name
            : throw Refused("A name has letters, and no signs that can't be seen or that mean something to the game.");
    }

    private static Refusal Refused(string why) => new(17, "account", why);

    // Half of a surrogate pair arrives as the replacement character.
    private static bool IsShown(Rune rune) => rune.Value is not ('<' or '>') && rune != Rune.ReplacementChar && (Array.IndexOf(s_joiners, rune) >= 0 ||
        Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
            or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned));
}
