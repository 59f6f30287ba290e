using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>The rows of the server's tables are found by their numbers: of two with the same one, players would never meet the second.</summary>
internal sealed class RowNumberCheck : IContentCheck
{
    /// <summary>It lists things to give, some of them twice.</summary>
    private const string Gifts = "starter_kit.xml";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string server = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server"));
        var first = new Dictionary<(string Table, string Kind, string Number), (string File, XAttribute Place)>();
        if (!Directory.Exists(server))
            return;
        foreach (string file in Directory.EnumerateFiles(server, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (Path.GetFileName(file) == Gifts)
                continue;
            // Others tell what is damaged. The missions of all chapters are one table.
            var root = ContentException.LoadXml(file, static _ => { }).Root!;
            var rows = root.Elements().Attributes().Where(static place => place.Name.LocalName is "id" or "buff_id" or "key").Select(static place => (Kind: $"{place.Parent!.Name} {place.Name}", Place: place));
            // Whatever stands in a system has one kind of number.
            var bodies = root.Elements("system").Elements().Attributes("id").Select(static place => (Kind: "", Place: place));
            foreach (var (kind, place) in rows.Concat(bodies))
            {
                var number = (root.Name.LocalName, kind, place.Value);
                if (first.TryAdd(number, (file, place)))
                    continue;
                var (otherFile, other) = first[number];
                report(ContentFault.At(file, place, ContentError.DuplicateName,
                    $"The {place.Name} {place.Value} belongs to the <{other.Parent!.Name}> in {Path.GetFileName(otherFile)}({((IXmlLineInfo)other).LineNumber}) already."));
            }
        }
    }
}
