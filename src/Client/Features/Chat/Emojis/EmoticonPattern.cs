using System.Text.RegularExpressions;

namespace Vantro.Orvex.Emojis;

/// <summary>A few signs that look like a face, and the emoji that they become. They stand alone, and something follows them.</summary>
public sealed class EmoticonPattern(string emoticonText, string emojiText)
{
    public const string PatternPre = @"(?<=^|\s)(";
    public const string PatternPos = @")(?=\s|[.,!?])";
    public const string EndOfLinePatternPos = @")(?=$|\s|[.,!?])";

    readonly Regex _pattern = new(PatternPre + Regex.Escape(emoticonText) + PatternPos);
    readonly Regex _endOfLinePattern = new(PatternPre + Regex.Escape(emoticonText) + EndOfLinePatternPos);

    public string EmoticonText => emoticonText;
    public string EmojiText => emojiText;

    /// <param name="allowEndOfLine">Nothing has to follow.</param>
    public Regex GetRegex(bool allowEndOfLine) => allowEndOfLine ? _endOfLinePattern : _pattern;
}
