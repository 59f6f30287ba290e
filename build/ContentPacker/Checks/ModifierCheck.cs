/*
 * Follows each modifier_code in the server's records to its name in enums.proto, and from there to
 * a use in the server's C# code. Numbers and names are compared as text, and the code is searched,
 * not run. An effect for fights has to be used below Battles; for others a use anywhere in
 * LocalServer is enough. If the records or enums.proto are missing, nothing is checked.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>What makes ships, officers or the station better says by a number what it changes. With one that the server's code never asks for, it would change nothing.</summary>
internal sealed partial class ModifierCheck : IContentCheck
{
    /// <summary>
    /// The trigger_code that marks an effect as one for fights.
    /// </summary>
    private const string InFights = "25";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string server = Path.Combine(content.SourceFolder, "LocalServer"), records = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server", "records"));
        string enums = Path.Combine(content.SourceFolder, "Client.Core", "Protocol", "Schemas", "GameServer", "Shared", "enums.proto");
        if (!Directory.Exists(records) || !File.Exists(enums))
            return;
        // From number to name. ToDictionary throws on a second member with the same number, so
        // each number has to be there once.
        var names = Member().Matches(File.ReadAllText(enums))
            .ToDictionary(member => member.Groups[2].Value, member => member.Groups[1].Value);
        // Battles lies within the server's folder, so what is found for fights is also among all
        // that is counted.
        HashSet<string> counted = NamedIn(server), inFights = NamedIn(Path.Combine(server, "Battles"));
        foreach (string file in Directory.GetFiles(records, "*.xml").Order(StringComparer.Ordinal))
        {
            foreach (var code in ContentException.LoadXml(file, report).Descendants().Attributes("modifier_code"))
            {
                // The trigger is read from the same element that bears the modifier_code. Without
                // one the effect doesn't count as one for fights.
                bool fights = (string?)code.Parent?.Attribute("trigger_code") == InFights;
                if (!names.TryGetValue(code.Value, out string? name))
                    report(ContentFault.At(file, code, ContentError.MissingReference, $"There is no modifier {code.Value}. ClientModifierType in enums.proto has them all."));
                else if (!(fights ? inFights : counted).Contains(name.Replace("_", "")))
                    report(ContentFault.At(file, code, ContentError.BrokenRule, $"Modifier {code.Value}, {name}, changes nothing{(fights ? " in fights" : "")}: the server never asks for it."));
            }
        }
    }

    /// <summary>
    /// What lies below an obj folder is left out. Case is ignored because the two sides write names
    /// differently: MOD_X_Y loses its underscores to become MODXY, and so meets ModXY.
    /// </summary>
    private static HashSet<string> NamedIn(string folder) => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
        .Where(static file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
        .SelectMany(static file => Use().Matches(File.ReadAllText(file))).Select(static use => use.Groups[1].Value).ToHashSet(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// Multiline lets the pattern begin at each line, not just at the start of the file.
    /// </summary>
    [GeneratedRegex(@"^\s*(MOD_\w+) = (\d+);", RegexOptions.Multiline)]
    private static partial Regex Member();

    /// <summary>
    /// A use counts only with ClientModifierType before it; a bare member name is not found.
    /// </summary>
    [GeneratedRegex(@"\bClientModifierType\.(Mod\w+)")]
    private static partial Regex Use();
}
