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
    private static readonly string[] s_withContent = ["Orvex.Client"];

    public static IReadOnlyList<Assembly> Load(string listFile)
    {
        var paths = File.ReadAllLines(listFile).Where(path => path.EndsWith(".dll", StringComparison.OrdinalIgnoreCase))
            .GroupBy(Path.GetFileNameWithoutExtension).ToDictionary(group => group.Key!, group => Path.GetFullPath(group.First()));
        AssemblyLoadContext.Default.Resolving += (context, name) =>
            paths.TryGetValue(name.Name!, out string? path) ? context.LoadFromAssemblyPath(path) : null;
        return s_withContent.Where(paths.ContainsKey).Select(name => AssemblyLoadContext.Default.LoadFromAssemblyPath(paths[name])).ToList();
    }
}
