using System.Text.RegularExpressions;

namespace Vantro.Orvex.Login.LoginSystem;

public static partial class HTMLFormatting
{
    public static string GetAsHtmlColor(this LogLevel level) => level switch
    {
        LogLevel.Verbose => "#00FFFF",
        LogLevel.Debug => "green",
        LogLevel.Info => "white",
        LogLevel.Warning => "orange",
        LogLevel.Error => "red",
        LogLevel.Fatal => "#FF00FF",
        _ => "#808080",
    };

    public static string StripHTML(string input) => Tag().Replace(input, "");

    [GeneratedRegex("<[a-zA-Z/].*?>")]
    private static partial Regex Tag();
}
