using System.Globalization;
using System.Text;

namespace Orvex.LocalServer.Texts;

/// <summary>Finds letters and marks that would spoil the place where others read a text, such as marks that pile up out of their line.</summary>
internal static class Signs
{
    /// <summary>Above or below one letter. Some scripts need three.</summary>
    public const int MostMarks = 4;

    /// <summary>Whether so many marks pile up on a letter that they leave its line.</summary>
    public static bool PileUp(string text)
    {
        var marks = 0;
        foreach (var sign in text.EnumerateRunes())
        {
            marks = CountMarks(marks, sign);
            if (marks > MostMarks)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>How many marks stand on the last letter after one more sign. What can't be seen is no letter: the next mark still belongs to the one before.</summary>
    public static int CountMarks(int before, Rune sign) => IsMark(sign) ? before + 1 : IsSeen(sign) || Rune.IsWhiteSpace(sign) ? 0 : before;

    public static bool IsBreak(Rune sign) => sign.Value == '\n' || Rune.GetUnicodeCategory(sign) is UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;

    // The Hangul fillers and the empty Braille pattern are letters without a shape.
    public static bool IsSeen(Rune sign) => !Rune.IsWhiteSpace(sign) && !IsMark(sign) && sign.Value is not (0x115F or 0x1160 or 0x3164 or 0xFFA0 or 0x2800)
        && Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.OtherNotAssigned);

    public static bool IsMark(Rune sign) => Rune.GetUnicodeCategory(sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark;
}
