/*
 * Collects from the sources of three projects the paths, members and records that they ask for,
 * answer, send or read. The public Read lists the files of each side, lets the private Read apply
 * that side's patterns to them in parallel, and groups the words by Speech; the order of files is
 * kept, so results come in the same order each time. All reads share s_known, which outlives a
 * call.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Orvex.Build.Analyzers;

/// <summary>
/// All that client and local server say to each other. They share no code, so their sources are read. The compiler goes on running between
/// builds: only files that have changed are read again.
/// </summary>
internal static class Wire
{
    /// <summary>
    /// The lookbehind for "Game" keeps PostToGame and GetFromGame from being found twice. A
    /// CouldAsk constant is joined by its name to the text of UsesName.
    /// </summary>
    private static readonly SpeechPattern[] s_client =
    [
        new(Speech.Asks, "Path", """const string \w*Path\w* = "(?<text>(/|v\d+/)[^"]+)";"""),
        new(Speech.Asks, "Dispatcher.", """const string \w*Path\w* = "(?<text>[a-z]\w*/[^"]+)";"""),
        new(Speech.Asks, "Game(\"", """\b(PostToGame|GetFromGame)\("(?<text>[^"]+)["]"""),
        // A service may have a method of its own for what all its requests share.
        new(Speech.Asks, "Dispatcher.", """\b\w+(?<!Game)\("(?<text>[a-z_]+/[a-z_/]+)["]"""),
        new(Speech.CouldAsk, "Endpoints", """const string (?!VERSION_)(?<name>[A-Z_]+)(?<!_KEY) = "(?<text>[^"]+)";"""),
        new(Speech.UsesName, "Endpoints.", """\b(GameServer|GamePlatform)Endpoints\.(?<text>\w+)"""),
        new(Speech.ReadsMember, "string Key", """\bstring Key => "(?<text>\w+)";"""),
        new(Speech.ReadsMember, "parser ", """^parser +\w+ +(?<text>\w+)"""),
        new(Speech.ReadsRecord, "Type.", """\bType\.(?<text>\w+)"""),
    ];

    /// <summary>
    /// From [Route("POST /ship/move")] the text is "/ship/move", without the verb. Record types are
    /// cut down to their last name, so that they equal what the client writes after "Type.".
    /// </summary>
    private static readonly SpeechPattern[] s_server =
    [
        new(Speech.Answers, "[Route(", """\[Route\("\S+ (?<text>/[^"]+)"\)\]"""),
        new(Speech.SendsMember, "reply.Json", """\breply\.Json\["(?<text>\w+)"\]"""),
        new(Speech.SendsRecord, "EntityGroup.", """\bEntityGroup\.Types\.Type\.(?<text>\w+)"""),
    ];

    /// <summary>
    /// By full path. The patterns are no part of the key, which holds as long as no file belongs to
    /// two sides.
    /// </summary>
    private static readonly ConcurrentDictionary<string, (DateTime Written, SpokenWord[] Words)> s_known = new();

    /// <param name="source">The folder of all projects.</param>
    public static ILookup<Speech, SpokenWord> Read(string source) => new[] { ("Client.Core", s_client), ("Client", s_client), ("LocalServer", s_server) }
        .SelectMany(side => Files(Path.Combine(source, side.Item1)).Select(file => (File: file, Patterns: side.Item2)))
        .AsParallel().AsOrdered().SelectMany(static side => Read(side.File, side.Patterns))
        .ToLookup(static word => word.Speech);

    /// <summary>
    /// Leaves out obj and bin directly below the project before walking them; folders of that name
    /// further down are searched.
    /// </summary>
    private static IEnumerable<FileInfo> Files(string path)
    {
        var project = new DirectoryInfo(path);
        return project.EnumerateFiles()
            .Concat(project.EnumerateDirectories().Where(static folder => folder.Name is not ("obj" or "bin")).SelectMany(static folder => folder.EnumerateFiles("*", SearchOption.AllDirectories)))
            .Where(static file => file.Extension is ".cs" or ".readers");
    }

    private static SpokenWord[] Read(FileInfo file, SpeechPattern[] patterns)
    {
        // Any other time counts as a change, an older one too, as after a file is restored.
        if (s_known.TryGetValue(file.FullName, out var known) && known.Written == file.LastWriteTimeUtc)
        {
            return known.Words;
        }
        string code = File.ReadAllText(file.FullName);
        var words = patterns.SelectMany(pattern => pattern.In(file.FullName, code)).ToArray();
        s_known[file.FullName] = (file.LastWriteTimeUtc, words);
        return words;
    }
}
