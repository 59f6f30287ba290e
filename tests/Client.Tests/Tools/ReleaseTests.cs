/*
 * Checks that the tools of developers stay out of the players' build. One test asks MSBuild which
 * files a configuration would compile; the other reads the sources and compares the project-wide
 * usings with the namespaces declared outside Tools/Console. Both start from the path of this
 * source file, so they need the source tree at the place where it was compiled.
 */
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public sealed class ReleaseTests
{
    /// <summary>The compiler sees to it that the rest of the game stands without these tools.</summary>
    [Theory]
    [InlineData("Debug", true)]
    [InlineData("Release", false)]
    public void OnlyDeveloperBuildsHoldTheToolsOfDevelopers(string configuration, bool hasTools)
    {
        var root = Path.GetFullPath(Path.Combine(Here(), "../../../.."));
        // With -getItem MSBuild only evaluates the project and prints the items as JSON; nothing
        // is compiled.
        using var build = Process.Start(new ProcessStartInfo("dotnet",
            ["msbuild", Path.Combine(root, "src/Client.Screens/Client.Screens.csproj"), $"-p:Configuration={configuration}", "-getItem:Compile", "-nodeReuse:false"])
        {
            RedirectStandardOutput = true
        })!;
        // JSON writes a Windows separator as two backslashes, and both become one slash here.
        var sources = build.StandardOutput.ReadToEnd().Replace(@"\\", "/");
        // Without this an empty answer from a failed call would pass as a Release build without
        // tools.
        Assert.Contains("App/Main/MasterSceneController.cs", sources);
        Assert.Equal(hasTools, sources.Contains("Tools/Console/"));
    }

    /// <summary>A namespace that only these tools have, named for the whole project, ends the build of the players' game and no other.</summary>
    [Fact]
    public void WhatOnlyTheToolsHaveIsNamedBesideThem()
    {
        var source = Path.GetFullPath(Path.Combine(Here(), "../../../../src"));
        // The first line with a namespace decides, and 10 is the length of "namespace " with its
        // space. A file without one puts null in the set, which matches no name.
        var forPlayers = Directory.EnumerateFiles(source, "*.cs", SearchOption.AllDirectories)
            .Where(static file => !file.Replace('\\', '/').Contains("/Tools/Console/"))
            .Select(static file => File.ReadLines(file).FirstOrDefault(static line => line.StartsWith("namespace "))?.TrimEnd(';')[10..]).ToHashSet();
        // 13 is the length of "global using ", so "global using A.B;" becomes "A.B".
        var named = File.ReadLines(Path.Combine(source, "Client.Screens/GlobalNames.cs")).Where(static line => line.StartsWith("global using ")).Select(static line => line.TrimEnd(';')[13..]).ToList();
        Assert.NotEmpty(named);
        Assert.Empty(named.Except(forPlayers));
    }

    static string Here([CallerFilePath] string path = "") => path;
}
