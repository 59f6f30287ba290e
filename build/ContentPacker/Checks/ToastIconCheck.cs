using System;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>News name their icons in code. One that isn't in the list of signs would leave its place empty.</summary>
internal sealed partial class ToastIconCheck : IContentCheck
{
    private const string Signs = "resources/Signs";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var signs = content.Tree.Open(Signs)?.Root.Descendants().Attributes("identifier").Select(static sign => sign.Value).ToList() ?? [];
        foreach (var (file, code) in content.ClientCode.Where(static source => source.File.EndsWith("ToastLocaleSettings.cs", StringComparison.Ordinal)))
        {
            foreach (Match icon in Icon().Matches(code))
            {
                string name = icon.Groups["name"].Value;
                var wanted = new Regex($"^{Regex.Escape(name).Replace(@"\{0}", ".+", StringComparison.Ordinal)}$");
                if (!signs.Exists(wanted.IsMatch))
                    report(new ContentFault(file, code.AsSpan(0, icon.Index)
                        .Count('\n') + 1, 1, ContentError.MissingReference, $"There is no icon '{name}' in content/{Signs}.xml.{Spelling.Hint(name, signs)}"));
            }
        }
    }

    /// <summary>What has a folder is a picture.</summary>
    [GeneratedRegex("""\[Stored\] public string \w*Icon(?:Id|Identifier) = "(?<name>[^"/]+)";""")]
    private static partial Regex Icon();
}
