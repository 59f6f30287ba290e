namespace Vantro.Client.Localization;

public static class StringExtensions
{
    /// <summary>Without slashes at its end; a path of nothing but slashes is "/".</summary>
    public static string VantroTrimEndSlash(this string value) => value.TrimEnd('/') is { Length: > 0 } trimmed ? trimmed : "/";
}
