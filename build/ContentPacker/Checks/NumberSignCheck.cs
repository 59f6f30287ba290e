/*
 * Takes the text numbers/number_percent as the example of how each language writes per cent, and
 * holds the other texts against it, language by language. Arabic texts are also searched for a
 * sign that lacks its direction mark. Without the example nothing is checked, not even the Arabic
 * signs.
 */
using System;
using System.Linq;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Per cent stands behind its number as the language has it, and a plus before it, also where one reads from the right.</summary>
internal sealed partial class NumberSignCheck : IContentCheck
{
    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var lines = content.Texts.Lines.ToList();
        if (lines.Find(static text => text is ("numbers", { Key: "number_percent" })).Line is not { } example)
            return;
        // One answer for each language, in the order of the texts: "{0} %" gives true, "{0}%"
        // false, and so does a text without per cent.
        var spaced = example.Texts.Select(static text => PerCent().Match(text).Groups[1].Length > 0).ToList();
        // The index stands for the language, so a line with more or fewer texts than the example
        // can't be compared and is passed over.
        foreach (var (_, line) in lines.Where(text => text.Line.Texts.Count == spaced.Count))
        {
            for (var i = 0; i < spaced.Count; i++)
            {
                // Tags go first, or the one in "{0}</b>%" would hide that the sign follows its
                // number.
                var (text, language) = (Tag().Replace(line.Texts[i], ""), content.Texts.Languages[i]);
                if (PerCent().Matches(text).Any(sign => sign.Groups[1].Length > 0 != spaced[i]))
                    Report(line, $"writes per cent {(spaced[i] ? "without" : "with")} a blank in \"{text}\", unlike all of {language}");
                // A text of four characters or fewer, such as the bare "+{0}", is let through.
                if (language == "Arabic" && text.Length > "+{0}".Length && LooseSign().IsMatch(text))
                    Report(line, $"has a plus in \"{text}\" that would stand behind its number: it wants the mark U+200E before it");
            }
        }

        void Report(TextLine line, string problem) => report(new ContentFault(line.File, line.Line, 1, ContentError.BrokenRule, $"'{line.Key}' {problem}."));
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    /// <summary>
    /// The blank may be a plain one, a no-break one or a narrow no-break one. A per cent sign after
    /// anything but a digit, } or # is ignored.
    /// </summary>
    [GeneratedRegex(@"[\d}#]([ \u00A0\u202F]?)%")]
    private static partial Regex PerCent();

    [GeneratedRegex(@"(?<!\u200E)[+−]\{")]
    private static partial Regex LooseSign();
}
