/*
 * Reads a text file with one assembly path a line and gives either the paths of the three named
 * assemblies or those assemblies loaded. Both ways look the names up in one map from file name to
 * path, so a name that the list lacks ends in a KeyNotFoundException.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.Loader;

namespace Orvex.ContentPacker;

/// <summary>The game's assemblies as the compiler sees them, from a list of their paths: content names the classes in them.</summary>
internal static class TypeAssemblies
{
    private static readonly string[] s_game = ["Orvex.Client.Screens", "Orvex.Client", "Orvex.Client.Core"];

    public static IReadOnlyList<string> PathsOfGame(string listFile)
    {
        var paths = PathsIn(listFile);
        return [.. s_game.Select(name => paths[name])];
    }

    public static IReadOnlyList<Assembly> Load(string listFile)
    {
        var paths = PathsIn(listFile);
        // Registered before the loads below, since their dependencies are looked for by name and
        // may lie in other folders; null passes the search on.
        AssemblyLoadContext.Default.Resolving += (context, name) =>
            paths.TryGetValue(name.Name!, out string? path) ? context.LoadFromAssemblyPath(path) : null;
        return [.. s_game.Select(name => AssemblyLoadContext.Default.LoadFromAssemblyPath(paths[name]))];
    }

    /// <summary>
    /// Where two paths share a file name, the first listed one counts; without the grouping
    /// ToDictionary would throw on the duplicate.
    /// </summary>
    private static Dictionary<string, string> PathsIn(string listFile) => File.ReadAllLines(listFile)
        .Where(static path => path.EndsWith(".dll", StringComparison.OrdinalIgnoreCase))
        .GroupBy(Path.GetFileNameWithoutExtension).ToDictionary(static group => group.Key!, static group => Path.GetFullPath(group.First()));
}
