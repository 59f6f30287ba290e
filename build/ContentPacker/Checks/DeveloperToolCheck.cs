/*
 * Splits the authored files into those inside the tools' folder and the rest, collects the names
 * of the tools from the first group and its C# files, and reports each element of the rest that
 * bears such a name.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Players get neither the classes nor the templates of the developers' tools, so no other file may name one.</summary>
internal sealed class DeveloperToolCheck : IContentCheck
{
    /// <summary>
    /// The separator at the end keeps out folders whose names merely begin with "Console".
    /// </summary>
    private static readonly string s_folder = Path.Combine("src", "Client.Screens", "Tools", "Console") + Path.DirectorySeparatorChar;

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var tools = content.Tree.Authored.ToLookup(static file => file.Path.Contains(s_folder, StringComparison.Ordinal));
        if (!tools[true].Any())
            return;

        string path = tools[true].First().Path;
        // The folder's full path is cut out of the first tool's path, which is why Check stops
        // earlier if there is none.
        string folder = path[..(path.IndexOf(s_folder, StringComparison.Ordinal) + s_folder.Length)];
        // A class is known by the name of its file, without reading it, so a tool's file must be
        // named like its class.
        HashSet<string> names = [.. Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Select(static file => Path.GetFileNameWithoutExtension(file)!), .. tools[true]
            .Where(static file => file.Id.StartsWith("templates/", StringComparison.Ordinal)).Select(static file => file.Name)];
        foreach (var file in tools[false])
        {
            foreach (var element in file.Root.DescendantsAndSelf().Where(element => names.Contains(element.Name.LocalName)))
                report(ContentFault.At(file.Path, element, ContentError.BrokenRule,
                    $"<{element.Name.LocalName}> is a tool of developers, which players don't get. Put this file into src/Client.Screens/Tools/Console; an id=\"...\" keeps its name."));
        }
    }
}
