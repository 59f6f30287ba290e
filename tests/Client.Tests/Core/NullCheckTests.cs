using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class NullCheckTests
{
    /// <summary>Each file says where it holds null, and the compiler looks whether that is so.</summary>
    [Fact]
    public void NoFileLeavesNullUnchecked()
    {
        var sources = Path.Combine(Path.GetDirectoryName(Here())!, "../../../src");
        var open = Directory.EnumerateFiles(sources, "*.cs", SearchOption.AllDirectories)
            .Where(static file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}") && File.ReadLines(file).Contains("#nullable disable")).ToList();
        Assert.Empty(open);
    }

    static string Here([CallerFilePath] string path = "") => path;
}
