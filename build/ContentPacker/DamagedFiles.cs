using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>What isn't found may stand in a file that can't be read. That one is told, and not all who miss something of it: nobody would see the other faults.</summary>
internal static partial class DamagedFiles
{
    /// <summary>What is made from a file, under names that don't stand in it.</summary>
    private static readonly (string File, string Made)[] s_made =
    [
        ("faces.xml", "pictures/people/"), ("faces.xml", "resources/People/"), ("people.csv", "pictures/people/"), ("people.csv", "resources/People/"),
        ("people.csv", "officer_name"), ("people.csv", "fleet_officer_synergy_group_"),
        ("look.xml", "$"), ("galaxy.xml", "OverlayStaticData"), ("territories.xml", "OverlayStaticData"),
    ];

    public static IEnumerable<ContentFault> WithoutConsequences(IEnumerable<ContentFault> faults)
    {
        var all = faults.ToList();
        string[] damaged = [.. all.Where(static fault => fault.Error == ContentError.UnreadableFile && File.Exists(fault.File)).Select(static fault => fault.File).Distinct()];
        if (damaged.Length == 0)
            return all;
        var lost = damaged.SelectMany(static file => Word().Matches(File.ReadAllText(file)).Select(static word => word.Value).Append(Path.GetFileNameWithoutExtension(file))).ToHashSet();
        string[] made = [.. s_made.Where(made => damaged.Any(file => Path.GetFileName(file) == made.File)).Select(static made => made.Made)];
        return all.Where(fault => !IsMissing(fault.Error)
            || !(made.Any(name => fault.Message.Contains(name, StringComparison.Ordinal)) || Name().Matches(fault.Message).Any(name => lost.Contains(name.Groups[1].Value))));
    }

    private static bool IsMissing(ContentError error) =>
        error is ContentError.MissingReference or ContentError.UnknownText or ContentError.UnknownElement or ContentError.WrongValue or ContentError.UnusedText;

    /// <summary>Leaves out numbers, which stand everywhere.</summary>
    [GeneratedRegex(@"[\w\-]*[a-zA-Z][\w\-]*")]
    private static partial Regex Word();

    /// <summary>What a message puts into quotes, without the folders before it.</summary>
    [GeneratedRegex("""['"<](?:[^'">]*[/:])?([\w\-]+)(?: \d+%)?['">]""")]
    private static partial Regex Name();
}
