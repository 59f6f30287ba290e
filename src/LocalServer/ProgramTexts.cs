using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer;

/// <summary>What the program says where there is no game yet that could: in the language of the system, and out of the program itself, as the game's files may be what is missing.</summary>
public static class ProgramTexts
{
    private const string Table = "program.csv";

    /// <summary>The plain boxes of Linux end a text at the first letter that English doesn't have.</summary>
    private static readonly CultureInfo s_culture = OperatingSystem.IsLinux() ? CultureInfo.InvariantCulture : CultureInfo.CurrentUICulture;

    private static readonly Lazy<IReadOnlyDictionary<string, string>> s_texts = new(static () => ReadIn(s_culture));

    public static string FilesDamaged => Of("program_files_damaged");
    public static string StoreGone => Of("program_store_gone");
    public static string GoOn => Of("program_go_on");
    public static string BeginAnew => Of("program_begin_anew");
    public static string Close => Of("program_close");
    public static string TryAgain => Of("program_try_again");

    public static string AlreadyRuns(string folder) => Of("program_already_runs", folder);
    public static string DiskFull(string folder) => Of("program_disk_full", folder);
    public static string DiskProtected(string folder) => Of("program_disk_protected", folder);
    public static string WentBack(DateTime copy) => Of("program_went_back", copy.ToString("g", s_culture));
    public static string LostAccount(string player) => Of("program_lost_account", player);

    /// <summary>Which library of those beside the program can't be loaded; null when the exception tells something else.</summary>
    public static string? LibraryFault(Exception exception) => exception.GetBaseException() is not DllNotFoundException { Message: var message } ? null
        : OperatingSystem.IsLinux() ? $"{message.Split('\'').ElementAtOrDefault(1)} can't be loaded: its file is damaged, or this system is older than Debian 12 and Ubuntu 22.04."
        : FilesDamaged;

    /// <summary>In English for whoever speaks a language that the game doesn't have.</summary>
    internal static IReadOnlyDictionary<string, string> ReadIn(CultureInfo culture)
    {
        using var file = new StreamReader(typeof(ProgramTexts).Assembly.GetManifestResourceStream(Table)!);
        var rows = CsvFile.Parse(file.ReadToEnd(), Table).Select(static row => row.Cells).ToList();
        var language = culture.IsNeutralCulture ? culture : culture.Parent;
        var column = rows[0].IndexOf(language.EnglishName) is >= 0 and var own ? own : rows[0].IndexOf("English");
        return rows.Skip(1).ToDictionary(static row => row[0], row => row[column]);
    }

    private static string Of(string text, params object[] values) => string.Format(CultureInfo.InvariantCulture, s_texts.Value[text], values);
}
