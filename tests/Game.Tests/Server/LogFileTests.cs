using System;
using System.IO;
using Orvex.LocalServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class LogFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("orvex-log-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void ALargeFileMakesRoomForTheNext()
    {
        var path = Path.Combine(_folder, "logs", "game.log");
        using (var log = new LogFile(path))
        {
            log.Write(new string('x', 17 * 1024 * 1024));
            log.Write("one");
            log.Write("two");
        }

        Assert.Equal(["one", "two"], File.ReadAllLines(path));
        Assert.Equal(2, Directory.GetFiles(Path.GetDirectoryName(path)!).Length);
    }

    [Fact]
    public void LinesAreLostWhileTheDiskRefusesThem()
    {
        var folder = Path.Combine(_folder, "logs");
        File.WriteAllText(folder, "");
        using var log = new LogFile(Path.Combine(folder, "game.log"));
        log.Write("lost");
        File.Delete(folder);
        log.Write("kept");
        Assert.Equal("kept\n", File.ReadAllText(Path.Combine(folder, "game.log")).ReplaceLineEndings("\n"));
    }

    /// <summary>As of a word that was cut in the middle of a sign.</summary>
    [Fact]
    public void HalfALetterCostsNoLine()
    {
        var path = Path.Combine(_folder, "game.log");
        using var log = new LogFile(path);
        log.Write("half \ud83d");
        log.Write("whole");
        Assert.Equal(["half \ufffd", "whole"], File.ReadAllLines(path));
    }
}
