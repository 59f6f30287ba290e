using System;
using System.Collections.Generic;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Whoever finds an empty list has a button for what it advises, or the file says why there is none.</summary>
internal sealed class EmptyListCheck : IContentCheck
{
    private static readonly string[] s_templates = ["EmptyPlace", "EmptyList"];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var links = content.Tree.FilesIn("links").Select(id => (string?)content.Tree.Open(id)!.Root.Attribute("uriPath")).ToHashSet();
        var elements = content.Tree.Authored.SelectMany(static file => file.Root.DescendantsAndSelf().Select(element => (File: file, Element: element))).ToLookup(static use => use.Element.Name.LocalName);
        foreach (var (file, list) in s_templates.SelectMany(UsesOf))
        {
            string way = (string?)list.Attribute("way") ?? "";
            if (AuthoredValue.SaysNone(way) ? way.Trim() == "-" : !links.Contains(way) || list.Attribute("words") == null)
                report(ContentFault.At(file.Path, list, ContentError.BrokenRule, "An empty list needs way=\"drevan://link/...\" to where it can be filled, with the words of that button, or way=\"- why nobody can\"."));
        }

        // A template may leave the way to those that include it.
        IEnumerable<(AuthoredFile File, XElement Element)> UsesOf(string template) =>
            elements[template].SelectMany(use => use.Element.Attribute("way")?.Value == "{way}" ? UsesOf(use.File.Name) : [use]);
    }
}
