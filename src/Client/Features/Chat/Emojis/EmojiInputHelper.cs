using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Vantro.Orvex.Emojis;

/// <summary>Turns what is typed into emoji, and finds them in a text. The caret stays where the player types.</summary>
public static partial class EmojiInputHelper
{
    /// <summary>A code between colons.</summary>
    public const string ShortcodePattern = @":(\w+):";

    /// <summary>Signs that are an emoji by themselves, joined or coloured, and what makes one of a plain sign.</summary>
    const string EmojiSigns = @"\uD83C[\uDC00-\uDFFF]|\uD83D[\uDC00-\uDFFF]|\uD83E[\uDD00-\uDFFF]|[\u231A\u231B\u23E9-\u23F3\u25FD\u25FE\u2614\u2615\u2648-\u2653\u267F\u2693\u26A1\u26AA\u26AB\u26BD\u26BE\u26C4\u26C5\u26CE\u26D4\u26EA\u26F2\u26F3\u26F5\u26FA\u26FD\u2705\u270A\u270B\u2728\u274C\u274E\u2753-\u2755\u2757\u2795-\u2797\u27B0\u27BF\u2B1B\u2B1C\u2B50\u2B55]|\uFE0F|\u20E3";

    [GeneratedRegex(ShortcodePattern)] private static partial Regex Shortcodes { get; }
    [GeneratedRegex(EmojiSigns)] private static partial Regex AnyEmoji { get; }

    public static bool ParseForEmoticons(ref string text, bool allowEndOfLine)
    {
        var position = 0;
        return ParseForEmoticons(ref text, ref position, allowEndOfLine);
    }

    /// <returns>Whether something was replaced.</returns>
    public static bool ParseForEmoticons(ref string text, ref int position, bool allowEndOfLine)
    {
        var changed = false;
        foreach (var pattern in EmojiManager.Instance.EmoticonPatterns)
            changed |= Replace(ref text, ref position, pattern.GetRegex(allowEndOfLine), _ => pattern.EmojiText);
        return changed;
    }

    /// <inheritdoc cref="ParseForEmoticons(ref string, ref int, bool)"/>
    public static bool ParseForShortcodes(ref string text, ref int position) =>
        Replace(ref text, ref position, Shortcodes, static match => EmojiManager.Instance.TryConvertShortcode(match.Groups[1].Value, out var emoji) ? emoji!.Unicode : null);

    /// <summary>Where the caret is after one replacement: behind it when it was within.</summary>
    public static int FixCursorPosition(Match match, int replacementLength, int position) => FixCursorPosition(match.Index, match.Length, replacementLength, position);

    public static void SetInputText(TextField field, string text) => field.Text = text;

    /// <summary>Each once, in the order in which they first appear.</summary>
    public static List<string> GetEmojisFromText(string text)
    {
        var found = new List<string>();
        for (var signs = StringInfo.GetTextElementEnumerator(text); signs.MoveNext();)
        {
            var sign = signs.GetTextElement();
            if (AnyEmoji.IsMatch(sign) && !found.Contains(sign))
                found.Add(sign);
        }

        return found;
    }

    static int FixCursorPosition(int index, int length, int replacementLength, int position) =>
        position < index ? position : position > index + length ? position + replacementLength - length : index + replacementLength;

    /// <param name="emojiOf">Null leaves the match as it is.</param>
    static bool Replace(ref string text, ref int position, Regex pattern, Func<Match, string?> emojiOf)
    {
        var (caret, moved, changed) = (position, 0, false);
        text = pattern.Replace(text, match =>
        {
            if (emojiOf(match) is not { } emoji)
                return match.Value;
            caret = FixCursorPosition(match.Index + moved, match.Length, emoji.Length, caret);
            moved += emoji.Length - match.Length;
            changed = true;
            return emoji;
        });
        position = caret;
        return changed;
    }
}
