using System;
using System.IO;
using System.Security.Cryptography;
using Vantro.Game;
using Xunit;

namespace Orvex.Game.Tests.Bench;

public sealed class KnownCodeTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("orvex-code-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NotesServeTheNextStartOnlyAsTheyWereWritten(bool damaged)
    {
        byte[] notes = [1, 2, 3, 4];
        byte[] kept = [.. notes, .. SHA256.HashData(notes)];
        kept[1] += (byte)(damaged ? 1 : 0);
        var folder = Directory.CreateDirectory(Path.Combine(_folder, "cache", "code")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "game.kept"), kept);
        File.WriteAllText(Path.Combine(folder, "game.1"), "what a crash left behind");

        using var code = new KnownCode(_folder, "game");

        // A file of its own: the last run may still be writing.
        Assert.Equal(damaged ? [] : [$"game.{Environment.ProcessId}"], Array.ConvertAll(Directory.GetFiles(folder), Path.GetFileName));
    }
}
