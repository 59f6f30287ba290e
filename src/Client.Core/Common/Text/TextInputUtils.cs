using System.Globalization;
using System.Text;

namespace Vantro.Client.Utils;

public static class TextInputUtils
{
    const char Rejected = '\0';

    /// <summary>Lets letters, digits, spaces and punctuation of any script into a text field.</summary>
    public static char AlphaNumericPunctuationInputValidation(string text, int charIndex, char addedChar) =>
        char.IsLetterOrDigit(addedChar) || char.IsWhiteSpace(addedChar) || char.IsPunctuation(addedChar) ? addedChar : Rejected;

    /// <inheritdoc cref="AlphaNumericPunctuationInputValidation(string, int, char)"/>
    public static Rune AlphaNumericPunctuationInputValidation(string text, int position, Rune added) =>
        IsLetter(added) || Rune.IsDigit(added) || Rune.IsWhiteSpace(added) || Rune.IsPunctuation(added) ? added : default;

    /// <summary>Marks are parts of letters in many scripts.</summary>
    public static bool IsLetter(Rune sign) => Rune.IsLetter(sign) || Rune.GetUnicodeCategory(sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
}
