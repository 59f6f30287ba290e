using System;
using System.IO;
using System.Linq;
using System.Text.Json;
using Orvex.LocalServer.Texts;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>The tables of words and the settings that only the server reads. Without one of them it doesn't start, or answers nonsense.</summary>
internal sealed class DataFileCheck : IContentCheck
{
    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string folder = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server"));
        if (!Directory.Exists(folder))
            return;
        foreach (string file in Directory.EnumerateFiles(folder, "*.csv", SearchOption.AllDirectories))
        {
            ContentException.Try(file, report, () =>
            {
                var rows = CsvFile.Read(file).ToList();
                foreach (var (line, cells) in rows.Where(row => row.Cells.Count != rows[0].Cells.Count))
                    report(new ContentFault(file, line, 1, ContentError.UnreadableFile, $"{cells.Count} cells stand under {rows[0].Cells.Count} columns."));
            });
        }
        foreach (string file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories))
            ContentException.Try(file, report, () => JsonDocument.Parse(File.ReadAllBytes(file)).Dispose());
    }
}
