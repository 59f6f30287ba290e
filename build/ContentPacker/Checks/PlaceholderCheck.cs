using System;
using System.Linq;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>A text has the same placeholders and quotes the same other texts in every language, and none of them is a share in one and a number in another.</summary>
internal sealed partial class PlaceholderCheck : IContentCheck
{
    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (var (_, line) in content.Texts.Lines)
            Check(line, report);
    }

    public static void Check(TextLine line, Action<ContentFault> report)
    {
        var wanted = Placeholders(line.Texts.FirstOrDefault() ?? "");
        if (line.Texts.FirstOrDefault(text => Placeholders(text) != wanted) is { } other)
            report(new ContentFault(line.File, line.Line, 1, ContentError.BrokenRule, $"'{line.Key}' has the placeholders \"{wanted}\" in English, but \"{Placeholders(other)}\" in \"{other}\"."));
    }

    private static string Placeholders(string text) =>
        string.Join(' ', Placeholder().Matches(text).Select(match => match.Groups[1].Value + match.Groups[2].Value).Distinct().Order(StringComparer.Ordinal));

    [GeneratedRegex(@"(\{\w+)(?::[^}%]*(%))?|(?<1>@[a-z_]+/[a-z0-9_]+)")]
    private static partial Regex Placeholder();
}
