using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class UnusedClassTests
{
    /// <summary>The list holds what servers may send or others may call, though nobody does yet. It only becomes shorter.</summary>
    [Fact]
    public void NothingElseStandsInTheDark()
    {
        var list = Path.Combine(Path.GetDirectoryName(Here())!, "UnusedClasses.txt");
        var known = File.ReadAllLines(list);
        var dark = Dark(Path.GetFullPath(Path.Combine(Here(), "../../../.."))).Order().ToList();
        var added = dark.Except(known).ToList();
        Assert.True(added.Count == 0, "Nothing creates or uses these classes. Let the game use them, show them on a sheet of the workshop, run them in a benchmark, "
            + $"or take them out:\n{string.Join('\n', added)}");
        var gone = known.Except(dark).ToList();
        Assert.True(gone.Count == 0, $"These are used by now, or gone. Well done: take them out of {Path.GetFileName(list)}:\n{string.Join('\n', gone)}");
    }

    static IEnumerable<string> Dark(string root)
    {
        var written = Directory.EnumerateDirectories(Path.Combine(root, "src"), "Client*")
            .SelectMany(static storey => Directory.EnumerateFiles(storey, "*.cs", SearchOption.AllDirectories))
            .Where(static file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .SelectMany(static file => Regex.Matches(File.ReadAllText(file), @"\b(?:class|record) (\w+)")).Select(static match => match.Groups[1].Value).ToHashSet();
        var all = ClientCode.Types.Where(static type => !type.IsDefined(typeof(CompilerGeneratedAttribute))).ToList();
        var used = new UsedClasses(all, root);
        return all.Where(type => type is { IsClass: true, IsNested: false } && written.Contains(type.Name.Split('`')[0]) && !HasOnlyConstants(type) && !used.Contains(type))
            .Select(static type => type.FullName!);
    }

    /// <summary>The compiler leaves no trace of those who read them.</summary>
    static bool HasOnlyConstants(Type type) => type is { IsAbstract: true, IsSealed: true }
        && type.GetMembers(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).All(static member => member is Type or FieldInfo { IsLiteral: true });

    static string Here([CallerFilePath] string path = "") => path;
}
