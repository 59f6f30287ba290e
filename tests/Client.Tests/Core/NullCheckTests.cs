using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class NullCheckTests
{
    /// <summary>Falls, and never rises.</summary>
    const int OlderFiles = 1386;

    /// <summary>So that not everybody who takes one out has to change the number.</summary>
    const int Slack = 40;

    [Fact]
    public void FewerAndFewerFilesLeaveNullUnchecked()
    {
        var sources = Path.Combine(Path.GetDirectoryName(Here())!, "../../../src");
        var older = Directory.EnumerateDirectories(sources, "Client*").SelectMany(static storey => Directory.EnumerateFiles(storey, "*.cs", SearchOption.AllDirectories))
            .Count(static file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}") && File.ReadLines(file).FirstOrDefault() == "#nullable disable");
        Assert.True(older <= OlderFiles, $"{older} files begin with \"#nullable disable\", {OlderFiles} did before: new ones say where they hold null.");
        Assert.True(older > OlderFiles - Slack, $"Only {older} files are left that don't check null. Well done: write that number here.");
    }

    static string Here([CallerFilePath] string path = "") => path;
}
