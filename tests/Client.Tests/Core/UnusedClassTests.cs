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
    /// <summary>So that not everybody who brings one to light has to change the list.</summary>
    const int Slack = 40;

    /// <summary>Most of those in the list wait for a feature that isn't built yet.</summary>
    [Fact]
    public void NothingNewStandsInTheDark()
    {
        var list = Path.Combine(Path.GetDirectoryName(Here())!, "UnusedClasses.txt");
        var known = File.ReadAllLines(list).ToHashSet();
        var dark = Dark(Path.GetFullPath(Path.Combine(Here(), "../../../.."))).ToHashSet();

        var added = dark.Except(known).Order().ToList();
        Assert.True(added.Count == 0, "Nothing creates or uses these classes. Let the game use them, show them on a sheet of the workshop, run them in a benchmark, "
            + $"or take them out:\n{string.Join('\n', added)}");
        var gone = known.Except(dark).Order().ToList();
        Assert.True(gone.Count <= Slack, $"These are used by now, or gone. Well done: take them out of {Path.GetFileName(list)}:\n{string.Join('\n', gone)}");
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
