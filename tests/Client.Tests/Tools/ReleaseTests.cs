using System.Diagnostics;
using System.IO;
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
        using var build = Process.Start(new ProcessStartInfo("dotnet",
            ["msbuild", Path.Combine(root, "src/Client.Screens/Client.Screens.csproj"), $"-p:Configuration={configuration}", "-getItem:Compile", "-nodeReuse:false"])
        {
            RedirectStandardOutput = true
        })!;
        var sources = build.StandardOutput.ReadToEnd().Replace(@"\\", "/");
        Assert.Contains("App/Main/MasterSceneController.cs", sources);
        Assert.Equal(hasTools, sources.Contains("Tools/Console/"));
    }

    static string Here([CallerFilePath] string path = "") => path;
}
