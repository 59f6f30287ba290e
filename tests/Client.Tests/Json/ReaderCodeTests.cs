using System;
using System.Diagnostics;
using System.IO;
using Orvex.Build.Readers;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class ReaderCodeTests
{
    /// <summary>Whoever starts the game from its source builds it first. A Swede writes -1 with a sign that no compiler takes.</summary>
    [Fact]
    public void Code_is_the_same_on_a_Swedish_computer()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            string list = Path.Combine(folder, "list.txt");
            File.WriteAllLines(list, SampleDocuments.ReaderTables());
            var start = new ProcessStartInfo("dotnet", [typeof(Schema).Assembly.Location, folder, list]) { Environment = { ["LC_ALL"] = "sv_SE.UTF-8" } };
            using var generator = Process.Start(start)!;
            generator.WaitForExit();
            Assert.Equal(0, generator.ExitCode);
            Assert.Contains("const int None = -1;", File.ReadAllText(Path.Combine(folder, "Keys.g.cs")), StringComparison.Ordinal);
        }
        finally { Directory.Delete(folder, true); }
    }
}
