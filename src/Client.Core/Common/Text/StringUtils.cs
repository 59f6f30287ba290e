using System.Text.RegularExpressions;

namespace Vantro.Client.Core;

public static partial class StringUtils
{
    const string AddressPattern =
        @"^(([\w-]+\.)+[\w-]+|([a-zA-Z]{1}|[\w-]{2,}))@" +
        @"((([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])\.([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])\." +
        @"([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])\.([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])){1}|" +
        @"([a-zA-Z]+[\w-]+\.)+[a-zA-Z]{2,4})$";

    // A text typed by the player must not make the matcher try for seconds.
    static readonly Regex Address = new(AddressPattern, RegexOptions.NonBacktracking | RegexOptions.CultureInvariant);

    public static bool IsValidEmailAddress(string emailAddress) => emailAddress != null && Address.IsMatch(emailAddress);

    /// <summary>Takes out of a file name what some system doesn't allow in one.</summary>
    public static string SanitizeInvalidCharacters(string fileName) =>
        Forbidden().Replace(fileName.Replace("(", "").Replace(")", ""), "_").Replace("___", "_").Replace("__", "_");

    /// <summary>The result is three characters longer than the limit where the text was cut.</summary>
    public static string Truncate(string value, int maxChars) =>
        value.Length > maxChars ? value[..maxChars] + "..." : value;

    [GeneratedRegex(@"[/\\:""*?|]")]
    private static partial Regex Forbidden();
}
