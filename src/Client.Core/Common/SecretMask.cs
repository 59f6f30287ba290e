using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace Vantro.Client.Core;

/// <summary>Takes session ids, passwords and keys out of texts that are logged.</summary>
public static partial class SecretMask
{
    const string Names = "[a-z_-]*(?:session[_-]?id|password|api[_-]?key|logging_key|token|secret|signature|authorization|auth[_-]?header(?:value)?)";

    [return: NotNullIfNotNull(nameof(text))]
    public static string? Apply(string? text) =>
        text == null ? null : InPath().Replace(InQuery().Replace(InJson().Replace(text, "$1***"), "$1***"), "$1***");

    /// <summary>Whether the value of something with this name is to be kept from texts.</summary>
    public static bool IsSecret(string name) => WholeName().IsMatch(name);

    [GeneratedRegex("^" + Names + "s?$", RegexOptions.IgnoreCase)]
    private static partial Regex WholeName();

    [GeneratedRegex("(\\\\?\"" + Names + "\\\\?\"\\s*:\\s*)(?:\\\\?\"(?:[^\"\\\\]|\\\\[^\"])*\\\\?\"|[^,}\\s]+)", RegexOptions.IgnoreCase)]
    private static partial Regex InJson();

    [GeneratedRegex("((?:^|[?&\\s`\"])" + Names + "=)[^&\\s\"]*", RegexOptions.IgnoreCase)]
    private static partial Regex InQuery();

    /// <summary>Some requests name their session as a part of the path.</summary>
    [GeneratedRegex("(/(?:sessions|instances)/)[^/?\\s\"`]+", RegexOptions.IgnoreCase)]
    private static partial Regex InPath();
}
