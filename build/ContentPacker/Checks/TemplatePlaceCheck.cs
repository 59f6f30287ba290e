using System;
using System.IO;
using System.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>A template stands beside its class, also after one of them has moved to another project of the client.</summary>
internal sealed class TemplatePlaceCheck : IContentCheck
{
    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string[] projects = [.. Directory.EnumerateDirectories(content.SourceFolder, "Client*")];
        foreach (var file in content.Tree.Authored)
        {
            string code = Path.ChangeExtension(file.Path, ".cs");
            if (File.Exists(code) || projects.FirstOrDefault(project => file.Path.StartsWith(project + Path.DirectorySeparatorChar, StringComparison.Ordinal)) is not { } own)
                continue;
            string place = Path.GetRelativePath(own, code);
            if (projects.FirstOrDefault(project => File.Exists(Path.Combine(project, place))) is { } other)
                report(new ContentFault(file.Path, 1, 1, ContentError.BrokenRule, $"Its class stands in src/{Path.GetFileName(other)}: put the template beside it."));
        }
    }
}
