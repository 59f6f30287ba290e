using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// What code tells animators, one of them has to know: a misspelt name would do nothing without a word. Names that no template answers on purpose
/// stand in AnimatorNames.txt.
/// </summary>
internal sealed partial class AnimatorNameCheck : IContentCheck
{
    private const string LeftOutFile = "build/ContentPacker/Checks/AnimatorNames.txt";

    /// <summary>Letters that a misspelt name has too many, too few or wrong.</summary>
    private const int Slips = 2;

    /// <summary>What a layer with an id brings along, behind that.</summary>
    private static readonly string[] s_ofVisibility = ["ShowTrigger", "HideTrigger", "EntryPoint", "ExitPoint"];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var known = content.Tree.Authored.SelectMany(static file => file.Root.DescendantsAndSelf())
            .Where(static element => element.Name.LocalName.StartsWith("Animator", StringComparison.Ordinal) || element.Name.LocalName.EndsWith("Layer", StringComparison.Ordinal))
            .SelectMany(static element => element.Attributes()).SelectMany(static attribute => Word().Matches(attribute.Value)).Select(static word => word.Value).ToHashSet();
        known.UnionWith(content.Tree.Authored.SelectMany(static file => file.Root.Descendants("VisibilityLayer")).Attributes("Id").SelectMany(static id => s_ofVisibility.Select(name => $"{id.Value}.{name}")).ToList());
        using var list = new StreamReader(typeof(AnimatorNameCheck).Assembly.GetManifestResourceStream("AnimatorNames.txt")!);
        var leftOut = list.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries).ToHashSet();
        foreach (var (file, code) in content.ClientCode)
        {
            foreach (Match match in Told().Matches(code))
            {
                string name = match.Groups["name"].Value;
                if (known.Contains(name) || leftOut.Contains(name))
                    continue;
                string advice = known.FirstOrDefault(other => Distance(name, other) <= Slips) is { } meant ? $" Did you mean '{meant}'?" : "";
                report(new ContentFault(file, code.AsSpan(0, match.Index).Count('\n') + 1, 1, ContentError.BrokenRule, $"No animator knows '{name}'.{advice} If none is to know it, write it in {LeftOutFile}."));
            }
        }
    }

    private static int Distance(string a, string b)
    {
        if (Math.Abs(a.Length - b.Length) > Slips || a.Length <= 2 * Slips)
            return int.MaxValue;
        int[] last = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            int[] next = new int[b.Length + 1];
            next[0] = i;
            for (int j = 1; j <= b.Length; j++)
                next[j] = Math.Min(Math.Min(next[j - 1], last[j]) + 1, last[j - 1] + (a[i - 1] == b[j - 1] ? 0 : 1));
            last = next;
        }
        return last[^1];
    }

    /// <summary>Names that begin with "_" belong to shaders.</summary>
    [GeneratedRegex("""\b(?:NameHash\.Of\(|AnimatorParameterInfo\((?:[\w.]+, )?)"(?<name>[A-Za-z][\w.]*)"(?=[,)])""")]
    private static partial Regex Told();

    [GeneratedRegex(@"[A-Za-z_][\w.]*")]
    private static partial Regex Word();
}
