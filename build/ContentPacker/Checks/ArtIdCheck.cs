/*
 * Compares the art_id attributes in the server's XML tables with the _longKey values that the
 * client's definitions hold in content.Values. For each pair in s_needed, Check gathers the keys
 * of that definition and reports the ids of the table that are not among them. A table that does
 * not exist is passed over.
 */
using System;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>The client shows nothing for an art id without a row in its lookup table.</summary>
internal sealed class ArtIdCheck : IContentCheck
{
    private const string KeyField = "_longKey";

    /// <summary>The server's tables, with what must be found for each of their art ids.</summary>
    private static readonly (string Table, string Definition)[] s_needed = [("hull_specs", "ShipDefinition"), ("hull_specs", "ShipThumbnailDefinition"), ("officer_specs", "CharacterDefinition")];

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string records = Path.Combine(content.SourceFolder, "..", "content", "server", "records");
        // hull_specs comes twice, so a hull that lacks both definitions gives two faults.
        foreach (var (table, definition) in s_needed.Where(needed => File.Exists(Path.Combine(records, needed.Table + ".xml"))))
        {
            // The class is matched by its bare name, so renaming it without s_needed would leave
            // no rows.
            var rows = content.Values.Where(value => value.Field.Name == KeyField && value.Owner.GetType().Name == definition).ToList();
            var keys = rows.Select(value => value.Text).ToHashSet();
            string file = Path.GetFullPath(Path.Combine(records, table + ".xml"));
            foreach (var id in ContentException.LoadXml(file, report).Descendants().Attributes("art_id").Where(id => !keys.Contains(id.Value)))
                report(ContentFault.At(file, id, ContentError.MissingReference,
                    $"No {definition} has the art id {id.Value}. The others stand in {Path.GetFileName(rows.Select(static row => row.File.Path).FirstOrDefault())}."));
        }
    }
}
