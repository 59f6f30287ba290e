using System.Text;

namespace Vantro.Engine.Ui;

/// <summary>The rules behind <see cref="TextValidation"/>.</summary>
internal static class CharacterRules
{
    private const string EmailSigns = "!#$%&'*+-/=?^_`{|}~.";

    public static Rune Apply(TextValidation rule, string text, int position, Rune character)
    {
        var c = character.IsBmp ? (char)character.Value : '\0';
        var allowed = rule switch
        {
            TextValidation.Digit => char.IsAsciiDigit(c),
            TextValidation.Integer => IsNumberPart(text, position, c),
            TextValidation.Decimal => IsNumberPart(text, position, c) || (c == '.' && !text.Contains('.')),
            TextValidation.Alphanumeric => char.IsAsciiLetterOrDigit(c),
            TextValidation.Email => char.IsAsciiLetterOrDigit(c) || (c == '@' && !text.Contains('@'))
                || (c != '\0' && EmailSigns.Contains(c) && !(c == '.' && (position == 0 || text[position - 1] == '.'))),
            TextValidation.Name => Rune.IsLetter(character) || (" '-".Contains(c) && position > 0 && char.IsLetter(text[position - 1])),
            _ => true,
        };
        if (!allowed)
        {
            return default;
        }

        var startsWord = position == 0 || text[position - 1] == ' ';
        return rule == TextValidation.Name && startsWord ? Rune.ToUpperInvariant(character) : character;
    }

    private static bool IsNumberPart(string text, int position, char c) => char.IsAsciiDigit(c)
        ? position > 0 || !text.StartsWith('-')
        : c == '-' && position == 0 && !text.Contains('-');
}
