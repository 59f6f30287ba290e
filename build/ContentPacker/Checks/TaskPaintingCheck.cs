using System;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Each task of the away teams has a painting. One without it would lie in the list as an empty card.</summary>
internal sealed class TaskPaintingCheck : IContentCheck
{
    private const string Paintings = "resources/AwayTeams/Places";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string tasks = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server", "away_tasks.xml"));
        if (!File.Exists(tasks) || content.Tree.Open(Paintings) is not { } paintings)
            return;
        var painted = paintings.Root.Descendants().Attributes("identifier").Select(static name => name.Value).ToHashSet();
        foreach (var id in ContentException.LoadXml(tasks, report).Descendants("task").Attributes("id").Where(id => !painted.Contains($"away_place_{id.Value}")))
            report(ContentFault.At(tasks, id, ContentError.MissingReference, $"The task has no painting: content/{Paintings}.xml lacks 'away_place_{id.Value}'."));
    }
}
