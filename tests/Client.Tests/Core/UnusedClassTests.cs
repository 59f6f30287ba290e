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
    [Fact]
    public void NothingStandsInTheDark()
    {
        var dark = Dark(Path.GetFullPath(Path.Combine(Here(), "../../../.."))).Order().ToList();
        Assert.True(dark.Count == 0, "Nothing creates or uses these classes. Let the game use them, show them on a sheet of the workshop, run them in a benchmark, "
            + $"or take them out:\n{string.Join('\n', dark)}");
    }

    static IEnumerable<string> Dark(string root)
    {
        var written = Directory.EnumerateDirectories(Path.Combine(root, "src"), "Client*")
            .SelectMany(static project => Directory.EnumerateFiles(project, "*.cs", SearchOption.AllDirectories))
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
