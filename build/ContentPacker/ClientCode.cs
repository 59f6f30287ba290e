using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Orvex.ContentPacker;

/// <summary>What people wrote of the client's code. It is read once, when somebody asks for it.</summary>
/// <param name="root">The source tree.</param>
public sealed class ClientCode(string root)
{
    private readonly Lazy<IReadOnlyList<(string File, string Text)>> _files = new(() => Directory.EnumerateDirectories(Path.Combine(root, "src"), "Client*")
        .SelectMany(static project => Directory.EnumerateFiles(project, "*.cs", SearchOption.AllDirectories))
        .Where(static file => !file.Contains("/obj/") && !file.Contains("\\obj\\"))
        .AsParallel().AsOrdered().Select(static file => (file, File.ReadAllText(file))).ToList());

    public IReadOnlyList<(string File, string Text)> Files => _files.Value;
}
