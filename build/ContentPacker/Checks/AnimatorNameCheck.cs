using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// What code tells animators, one of them has to know: a misspelt name would do nothing without a word. Names that no template answers on purpose
/// stand in AnimatorNames.txt, each with its reason; those of semaphores are no animator's.
/// </summary>
internal sealed partial class AnimatorNameCheck : IContentCheck
{
    internal const string LeftOutFile = "build/ContentPacker/Checks/AnimatorNames.txt";

    /// <summary>What a layer with an id brings along, behind that.</summary>
    private static readonly string[] s_ofVisibility = ["ShowTrigger", "HideTrigger", "EntryPoint", "ExitPoint"];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var known = content.Tree.Authored.SelectMany(static file => file.Root.DescendantsAndSelf())
            .Where(static element => element.Name.LocalName.StartsWith("Animator", StringComparison.Ordinal) || element.Name.LocalName.EndsWith("Layer", StringComparison.Ordinal))
            .SelectMany(static element => element.Attributes()).Where(static attribute => attribute.Name.LocalName is not (nameof(SwitchLayer.Enum) or nameof(SwitchLayer.Default)))
            .SelectMany(static attribute => Word().Matches(attribute.Value)).Select(static word => word.Value).ToHashSet();
        known.UnionWith(content.Tree.Authored.SelectMany(static file => file.Root.Descendants("VisibilityLayer")).Attributes("Id")
            .SelectMany(static id => s_ofVisibility.Select(name => $"{id.Value}.{name}")).ToList());
        var leftOut = LeftOut();
        foreach (string name in leftOut.Keys.Where(name => leftOut[name].Reason.Length == 0))
            report(new ContentFault(LeftOutFile, leftOut[name].Line, 1, ContentError.BrokenRule, $"Why is no animator to know '{name}'? Write the reason behind it, or let one know it."));
        foreach (var (file, code) in content.ClientCode)
        {
            foreach (Match match in Told().Matches(code))
            {
                string name = match.Groups["name"].Value;
                if (known.Contains(name) || leftOut.ContainsKey(name) || NamesSemaphore(content, file, code, match.Index))
                    continue;
                report(new ContentFault(file, code.AsSpan(0, match.Index)
                    .Count('\n') + 1, 1, ContentError.BrokenRule, $"No animator knows '{name}'.{Spelling.Hint(name, known)} If none is to know it, write it and the reason in {LeftOutFile}."));
            }
        }
    }

    /// <summary>The first word of each line is a name, or a class and its name. The rest says why no template answers.</summary>
    internal static Dictionary<string, (int Line, string Reason)> LeftOut()
    {
        using var list = new StreamReader(typeof(AnimatorNameCheck).Assembly.GetManifestResourceStream("AnimatorNames.txt")!);
        return list.ReadToEnd().Split('\n').Select(static (line, i) => (Words: line.Trim().Split(' ', 2), Line: i + 1)).Where(static entry => entry.Words[0] != "")
            .ToDictionary(static entry => entry.Words[0], static entry => (entry.Line, entry.Words.ElementAtOrDefault(1)?.Trim() ?? ""));
    }

    /// <summary>Whether the hash at a place goes to a semaphore: at once, or by way of a field or property that some code gives to one.</summary>
    private static bool NamesSemaphore(CheckedContent content, string file, string code, int at)
    {
        string line = code[(code.LastIndexOf('\n', at) + 1)..at];
        if (line.Contains("Semaphore", StringComparison.Ordinal))
            return true;
        if (Holder().Match(line) is not { Success: true } holder)
            return false;
        string type = ClassOf(file), name = holder.Groups["name"].Value;
        var inside = new Regex($@"Semaphore[^;{{}}]*\b{name}\b");
        var outside = new Regex($@"Semaphore[^;{{}}]*\b{type}\.{name}\b");
        return content.ClientCode.Any(other => other.Text.Contains(name, StringComparison.Ordinal) && (ClassOf(other.File) == type ? inside : outside).IsMatch(other.Text));
    }

    internal static string ClassOf(string file) => Path.GetFileName(file).Split('.')[0];

    /// <summary>Names that begin with "_" belong to shaders.</summary>
    [GeneratedRegex("""\b(?:NameHash\.Of\(|AnimatorParameterInfo\((?:[\w.]+, )?)"(?<name>[A-Za-z][\w.]*)"(?=[,)])""")]
    private static partial Regex Told();

    [GeneratedRegex(@"(?<name>\w+)\s*(?:\{[^}]*\}\s*)?=>?\s*$")]
    private static partial Regex Holder();

    [GeneratedRegex(@"[A-Za-z_][\w.]*")]
    private static partial Regex Word();
}
