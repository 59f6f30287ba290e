using System;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Every text that a file or another text names exists, and is named where it is looked up.</summary>
internal sealed partial class TextCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (var (value, category, key) in content.NamedTexts())
        {
            // Keys with placeholders are filled while the game runs.
            if (!key.Contains('{') && !content.Texts.Contains(category, key))
                report(ContentFault.At(value.File.Path, value.Place, ContentError.UnknownText, $"There is no text '{category}/{key}'."));
        }

        foreach (var (_, line) in content.Texts.Lines)
        {
            foreach (Match quote in Quote().Matches(line.Texts[0]))
            {
                if (!content.Texts.Contains(quote.Groups[1].Value, quote.Groups[2].Value))
                    report(new ContentFault(line.File, line.Line, 1, ContentError.UnknownText, $"There is no text '{quote.Value[1..]}' to quote."));
            }
        }

        foreach (var value in content.Values)
        {
            if (value.Field.Name == "m_identifier" && value.Text.Split('/') is [var category, var key] && content.Texts.Contains(category, key))
                report(ContentFault.At(value.File.Path, value.Place, ContentError.BrokenRule, $"Players would read \"{value.Text}\" itself. Name the text as text=\"{value.Text}\"."));
        }
    }

    [GeneratedRegex("@([a-z_]+)/([a-z0-9_]+)")]
    private static partial Regex Quote();
}
