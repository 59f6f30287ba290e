using System;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>What a new player is told to press has to be somewhere, or the lesson would wait for it for ever. The names of modules, fleets, places and offers are made by the code.</summary>
internal sealed class LessonCheck : IContentCheck
{
    private const string Place = "place_";

    private static readonly string[] s_madeByCode = ["module_ui_", "fleet_ui_", "offer_"];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var folder = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server", "missions"));
        if (!Directory.Exists(folder))
            return;

        var targets = content.Tree.Authored.SelectMany(static file => file.Root.DescendantsAndSelf("TutorialUIComponent")).Select(static target => (string?)target.Attribute("tutorialId"))
            .Concat(content.Tree.Authored.SelectMany(static file => file.Root.DescendantsAndSelf().Attributes("sectionID")).Select(static place => Place + place.Value)).ToHashSet();
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml"))
        {
            foreach (var on in ContentException.LoadXml(file, report).Descendants("tap").Attributes("on")
                .Where(on => !targets.Contains(on.Value) && !Array.Exists(s_madeByCode, name => on.Value.StartsWith(name, StringComparison.Ordinal))))
                report(ContentFault.At(file, on, ContentError.MissingReference, $"No template has a TutorialUIComponent \"{on.Value}\" to press."));
        }
    }
}
