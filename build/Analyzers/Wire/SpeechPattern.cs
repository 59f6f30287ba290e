/*
 * Turns each match of a regular expression in a source text into a SpokenWord with its name, the
 * rest of its line and its position. In looks for the sign before it runs the pattern, and Word
 * works out the rest.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Orvex.Build.Analyzers;

/// <summary>How something that is said looks in the source.</summary>
/// <param name="sign">Files without it aren't searched.</param>
internal sealed class SpeechPattern(Speech speech, string sign, string pattern)
{
    private readonly Regex _pattern = new(pattern, RegexOptions.Multiline | RegexOptions.CultureInvariant);

    public IEnumerable<SpokenWord> In(string file, string code) => code.Contains(sign) ? _pattern.Matches(code).Cast<Match>().Select(match => Word(match, file, code)) : [];

    private SpokenWord Word(Match match, string file, string code)
    {
        // The pattern's group "text" has to stay on one line: a line break in it would make the
        // remark's length negative.
        var text = match.Groups["text"];
        int lineStart = text.Index == 0 ? 0 : code.LastIndexOf('\n', text.Index - 1) + 1;
        int lineEnd = code.IndexOf('\n', text.Index);
        int end = text.Index + text.Length;
        string remark = code.Substring(end, (lineEnd < 0 ? code.Length : lineEnd) - end);
        return new SpokenWord(speech, text.Value, match.Groups["name"].Value, remark, file, text.Index, code.Take(lineStart).Count(static letter => letter == '\n'), text.Index - lineStart);
    }
}
