using System;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Every text that a file names exists, and says the same placeholders in every language.</summary>
internal sealed partial class TextCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (var value in content.Values)
        {
            if (value.Field.GetCustomAttribute<TextIdAttribute>() is not { } mark || value.Field.GetValue(value.Owner)?.ToString() is not { Length: > 0 } id)
                continue;
            string[] parts = mark.CategoryField == "" ? id.Split('/', 2) : [CategoryOf(value, mark), id];
            // Keys with placeholders are filled while the game runs.
            if (parts.Length != 2 || !parts[1].Contains('{') && !content.Texts.Contains(parts[0], parts[1]))
                report(ContentFault.At(value.File.Path, value.Place, ContentError.UnknownText, $"There is no text '{string.Join('/', parts)}'."));
        }

        foreach (var (_, line) in content.Texts.Lines)
        {
            var wanted = Placeholders(line.Texts.FirstOrDefault() ?? "");
            if (line.Texts.FirstOrDefault(text => Placeholders(text) != wanted) is { } other)
                report(new ContentFault(line.File, line.Line, 1, ContentError.BrokenRule, $"'{line.Key}' has the placeholders \"{wanted}\" in English, but \"{Placeholders(other)}\" in \"{other}\"."));
        }
    }

    private static string CategoryOf(AuthoredValue value, TextIdAttribute mark)
    {
        for (var type = value.Owner.GetType(); type != null; type = type.BaseType)
        {
            if (type.GetField(mark.CategoryField, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) is { } field)
                return field.GetValue(value.Owner)?.ToString() ?? "";
        }
        throw new MissingFieldException(value.Owner.GetType().Name, mark.CategoryField);
    }

    private static string Placeholders(string text) =>
        string.Join(' ', Placeholder().Matches(text).Select(match => match.Value).Distinct().Order(StringComparer.Ordinal));

    [GeneratedRegex(@"\{\d+")]
    private static partial Regex Placeholder();
}
