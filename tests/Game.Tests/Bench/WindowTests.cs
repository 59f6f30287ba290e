using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer;
using SkiaSharp;
using Xunit;

namespace Orvex.Game.Tests.Bench;

/// <summary>The program as a player starts it, drawn without a display.</summary>
public sealed class WindowTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("orvex-window-").FullName;
    private string _temporary = Path.GetTempPath();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Draws_its_first_picture()
    {
        var file = Path.Combine(_folder, "picture.png");
        using var game = Start("offscreen", "--size", "1280x720", "--scene", "Workshop", "--screenshot", file, "--frames", "3");
        Assert.Equal((0, ""), (Wait(game), game.StandardError.ReadToEnd()));

        using var picture = SKBitmap.Decode(file);
        Assert.Equal((1280, 720), (picture.Width, picture.Height));
        var colors = new HashSet<SKColor>(picture.Pixels);
        Assert.True(colors.Count > 1000, $"The picture has only {colors.Count} colours.");
    }

    /// <summary>Deep down, the names of temporary files are too long for what two games would speak through.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("a folder of temporary files with a name that is as long as no name of a folder of temporary files should be")]
    public void Says_in_one_line_that_there_is_no_display(string temporary)
    {
        _temporary = Directory.CreateDirectory(Path.Combine(_folder, temporary)).FullName;
        using var game = Start("x11");
        Assert.NotEqual(0, Wait(game));
        Assert.Single(game.StandardError.ReadToEnd().Trim().Split('\n'));
    }

    /// <summary>The window says the same.</summary>
    [Theory]
    [InlineData("another game", "The game is already running on")]
    [InlineData("a backup", "Nothing can be written to")]
    [InlineData("a folder", "is damaged")]
    public void Says_in_one_line_why_it_cannot_start(string obstacle, string reason)
    {
        using var other = obstacle == "another game" ? LocalServerHost.Start(new LocalServerOptions { DataFolder = _folder }) : null;
        var store = Path.Combine(_folder, "server.db");
        using var backup = new SqliteConnection($"Data Source={store};Pooling=false");
        if (obstacle == "a backup")
        {
            backup.Open();
            using var hold = new SqliteCommand("begin exclusive", backup);
            hold.ExecuteNonQuery();
        }
        else if (obstacle == "a folder")
        {
            Directory.CreateDirectory(store);
        }

        using var game = Start("offscreen", "--no-window");
        Assert.NotEqual(0, Wait(game));
        Assert.Matches("^orvex: .*" + reason, Assert.Single(game.StandardError.ReadToEnd().Trim().Split('\n')));
    }

    /// <summary>Also when the server is another one's.</summary>
    [Fact]
    public void Two_games_never_play_in_one_folder()
    {
        using var held = new FileStream(Path.Combine(_folder, "client.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        using var game = Start("offscreen", "--no-window", "--server", "http://127.0.0.1:9", "--key", "none");
        Assert.NotEqual(0, Wait(game));
        Assert.StartsWith("orvex: The game is already running on", game.StandardError.ReadToEnd());
    }

    [Fact]
    public void Ends_in_order_when_the_system_asks_it_to()
    {
        if (OperatingSystem.IsWindows())
        {
            return;
        }

        using var game = Start("offscreen", "--size", "960x540");
        var log = Path.Combine(_folder, "logs", "server.log");
        // The server may be there before the game can hear anything.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(log) && Read(log).Contains("GET /settings/", StringComparison.Ordinal), TimeSpan.FromMinutes(2)));
        // A small system has no program for it, but each shell knows how.
        Process.Start("sh", ["-c", $"kill -TERM {game.Id}"])!.WaitForExit();
        Assert.Equal(0, Wait(game));
    }

    private static string Read(string log)
    {
        using var text = new StreamReader(new FileStream(log, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return text.ReadToEnd();
    }

    private static int Wait(Process game)
    {
        if (!game.WaitForExit(TimeSpan.FromSeconds(120)))
        {
            game.Kill(entireProcessTree: true);
            Assert.Fail("The game does not end.");
        }

        return game.ExitCode;
    }

    private Process Start(string display, params string[] args)
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Orvex.exe" : "Orvex");
        var start = new ProcessStartInfo(program, args.Prepend(_folder).Prepend("--data")) { RedirectStandardError = true };
        // Whoever runs the tests neither sees nor hears it.
        start.Environment["SDL_VIDEO_DRIVER"] = display;
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        start.Environment["TMPDIR"] = _temporary;
        foreach (var way in new[] { "DISPLAY", "WAYLAND_DISPLAY", "DBUS_SESSION_BUS_ADDRESS" })
        {
            start.Environment.Remove(way);
        }

        return Process.Start(start)!;
    }
}
