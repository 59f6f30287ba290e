using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class ServerProcessTests
{
    /// <summary>Windows gives programs without a terminal an encoding that lacks most names. Here an old locale does.</summary>
    [Fact]
    public void WhatTheServerSaysOfAFolderIsReadInAnyLetters()
    {
        const string locale = "LC_ALL";
        var folder = Directory.CreateTempSubdirectory("orvex-Łukasz-Groß-李-").FullName;
        var before = Environment.GetEnvironmentVariable(locale);
        Environment.SetEnvironmentVariable(locale, "de_DE.ISO-8859-1");
        try
        {
            using var claim = new FileStream(Path.Combine(folder, "server.lock"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);
            Assert.Contains(folder, Assert.Throws<IOException>(() => ServerProcess.Start(folder)).Message, StringComparison.Ordinal);
        }
        finally
        {
            Environment.SetEnvironmentVariable(locale, before);
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>An Austrian reads German, and whoever speaks what the game doesn't have reads English.</summary>
    [Theory]
    [InlineData("de-AT", "Schließen")]
    [InlineData("pt-BR", "Fechar")]
    [InlineData("ja", "閉じる")]
    [InlineData("sv-SE", "Close")]
    [InlineData("", "Close")]
    public void BeforeThereIsAGameTheProgramSpeaksTheLanguageOfTheSystem(string system, string word) =>
        Assert.Equal(word, ProgramTexts.ReadIn(CultureInfo.GetCultureInfo(system))["program_close"]);

    /// <summary>Also one that a class has asked for before its first use.</summary>
    [Fact]
    public void ALibraryThatCannotBeLoadedIsNamedInOneLine()
    {
        var missing = Assert.Throws<DllNotFoundException>(static () => NativeLibrary.Load("libnowhere", typeof(ProgramTexts).Assembly, null));
        var said = ProgramTexts.LibraryFault(new TypeInitializationException("Store", missing))!;
        Assert.StartsWith(OperatingSystem.IsLinux() ? "libnowhere can't be loaded" : ProgramTexts.FilesDamaged, said, StringComparison.Ordinal);
        Assert.DoesNotContain('\n', said);
        Assert.Null(ProgramTexts.LibraryFault(new FileNotFoundException()));
    }

    /// <summary>Its player would look at a dark window for ever.</summary>
    [Fact]
    public void AServerThatNeverGetsToItsFirstWordIsGivenUp()
    {
        if (OperatingSystem.IsWindows())
        {
            // It has no file that lets whoever reads it wait.
            return;
        }

        var folder = Directory.CreateTempSubdirectory("orvex-stuck-").FullName;
        try
        {
            Process.Start("mkfifo", Path.Combine(folder, "server.json")).WaitForExit();
            var fault = Assert.Throws<IOException>(() => ServerProcess.Start(folder, betweenLooks: TimeSpan.FromSeconds(0.5)));
            Assert.Contains("stands still", fault.Message, StringComparison.Ordinal);
            Assert.Throws<OperationCanceledException>(() => ServerProcess.Start(folder, ending: new CancellationToken(true)));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Fact]
    public void WhoComesBackAtOnceGetsTheFolderWhenTheFormerGameHasEnded()
    {
        var folder = Directory.CreateTempSubdirectory("orvex-back-").FullName;
        try
        {
            var former = new FolderClaim(folder, FolderClaim.OfServer);
            FolderClaim? claim = null;
            var next = new Thread(() => claim = new FolderClaim(folder, FolderClaim.OfServer, Traffic.Patience));
            next.Start();
            Assert.True(SpinWait.SpinUntil(() => next.ThreadState.HasFlag(System.Threading.ThreadState.WaitSleepJoin), Traffic.Patience));
            former.Dispose();
            next.Join();
            Assert.NotNull(claim);
            claim.Dispose();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
