/*
 * Gathers the names of the conditions that exist and reports each name in an enabledConditionNames
 * attribute that is not among them. Names come from two places: classes in the client's code, and
 * authored files whose root element ends with SystemViewSpawnType, which count by their file name.
 */
using System;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>A condition that nobody knows counts for nothing: what hangs on it would always be there.</summary>
internal sealed partial class ConditionNameCheck : IContentCheck
{
    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        // A class Docked under "namespace ShipConditions;" is known as "ShipConditions.Docked"
        // only; without such a namespace it would be plain "Docked".
        var known = content.ClientCode.SelectMany(static code => Condition().Matches(code.Text)
            .Select(match => (Kind().Match(code.Text) is { Success: true } kind ? kind.Value + "." : "") + match.Groups["name"].Value))
            .Concat(content.Tree.Authored.Where(static file => file.Root.Name.LocalName.EndsWith("SystemViewSpawnType", StringComparison.Ordinal))
                .Select(static file => Path.GetFileNameWithoutExtension(file.Path))).ToHashSet();
        foreach (var file in content.Tree.Authored)
        {
            foreach (var names in file.Root.DescendantsAndSelf().Attributes("enabledConditionNames"))
            {
                // "A; B;" gives A and B, and an empty attribute gives nothing to check.
                foreach (string name in names.Value.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Where(name => !known.Contains(name)))
                    report(ContentFault.At(file.Path, names, ContentError.MissingReference, $"There is no condition '{name}'."));
            }
        }
    }

    /// <summary>
    /// The base must come first behind the colon, and the class must be sealed.
    /// </summary>
    [GeneratedRegex(@"\bsealed class (?<name>\w+)(\([^)]*\))? : (\w*Condition|Generic\w*Event)\b")]
    private static partial Regex Condition();

    /// <summary>Conditions of ships and of buildings stand in namespaces of their own, which belong to their names.</summary>
    [GeneratedRegex(@"(?<=^namespace )\w+Conditions(?=;)", RegexOptions.Multiline)]
    private static partial Regex Kind();
}
