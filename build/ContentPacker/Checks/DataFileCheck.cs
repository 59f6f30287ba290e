using System;
using System.IO;
using System.Linq;
using System.Text.Json;
using Orvex.LocalServer.People;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>The tables of words and the settings that only the server reads. Without one of them it doesn't start, or answers nonsense.</summary>
internal sealed class DataFileCheck : IContentCheck
{
    /// <summary>A page has several paragraphs under one tag.</summary>
    private const string Pages = "pages.csv";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string folder = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server"));
        if (!Directory.Exists(folder))
            return;
        // The people are read with the texts, which their names join.
        foreach (string file in Directory.EnumerateFiles(folder, "*.csv", SearchOption.AllDirectories).Where(static file => Path.GetFileName(file) != Person.File))
        {
            var lines = TextBook.Read(file, fault =>
            {
                if (fault.Error != ContentError.DuplicateName || Path.GetFileName(file) != Pages)
                    report(fault);
            }, out var languages);
            // What people say stands beside the table in which they say it. Lists of names may leave out languages that write them as English does.
            if (File.Exists(Path.ChangeExtension(file, "xml")))
                content.Texts.CheckColumns(file, languages, report);
            foreach (var line in lines.Values)
                PlaceholderCheck.Check(line, report);
        }
        foreach (string file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories))
            ContentException.Try(file, report, () => JsonDocument.Parse(File.ReadAllBytes(file)).Dispose());
    }
}
