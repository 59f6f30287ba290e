using System;
using System.Globalization;
using System.IO;
using Vantro.Engine.Desktop;

namespace Vantro.Game;

/// <summary>What the command line asks for.</summary>
internal sealed record PlayOptions
{
    public const string Usage = """
        usage: play [OPTION...]
          workshop                      the shared controls in all their states
          --data DIR                    keeps the game in another folder
          --join DIR                    plays on the server of the game that runs on that folder
          --server ADDRESS --key KEY    plays on any other server
          --link ADDRESS                opens the game at a place, such as drevan://link/settings
          --full-screen
          --size WIDTHxHEIGHT           of the window, at least 540x540
          --scene NAME, --screen NAME   shows a scene or a screen alone
          --ask                         asks for the servers and the player
          --console                     adds the developer tools; with --leaks it prints what screens leave behind, and ends
          --screenshot FILE             saves a picture as .png, .jpg or .webp, and ends; --frames N says which frame
          --time-start                  prints how long the start takes, and ends
          --no-window                   shows nothing on the display
        play server --data DIR          runs the server alone
        play ctl [COMMAND]              asks the running server, or lists what it can be asked
        play pack windows|linux|macos   makes a folder with the game, from its source
        """;

    /// <summary>Players, settings, caches and logs of this copy of the game.</summary>
    public string DataFolder { get; private set; } = DefaultFolder();

    /// <summary>Address of another server.</summary>
    public string? Server { get; private set; }

    /// <summary>What that server knows this game by.</summary>
    public string Key { get; private set; } = "";

    /// <summary>Data folder of a running game on whose server this one plays.</summary>
    public string? Join { get; private set; }

    /// <summary>A place of the game to go to at once, such as "drevan://link/settings".</summary>
    public string? Link { get; private set; }

    public bool FullScreen { get; private set; }

    /// <summary>Null, like the height, for a window that fits on the screen.</summary>
    public int? Width { get; private set; }

    public int? Height { get; private set; }

    /// <summary>A scene to open in place of the game's first one, such as "Workshop".</summary>
    public string? Scene { get; private set; }

    /// <summary>A screen to show alone, by the name of its template.</summary>
    public string? Screen { get; private set; }

    /// <summary>Whether a developer chooses servers and account.</summary>
    public bool Asks { get; private set; }

    /// <summary>Whether both shift keys open the developer console.</summary>
    public bool HasConsole { get; private set; }

    /// <summary>Whether to open and close every screen ten times and to print what has become more, after which the program ends.</summary>
    public bool FindsLeaks { get; private set; }

    /// <summary>Where to save a picture of the window, after which the program ends.</summary>
    public string? ScreenShot { get; private set; }

    public int ScreenShotFrame { get; private set; } = 60;

    /// <summary>Whether to print how long the start takes, after which the program ends.</summary>
    public bool TimesStart { get; private set; }

    public bool NoWindow { get; private set; }

    /// <summary>The server that was named, by its address or its game's folder; empty for the game's own.</summary>
    public string OtherServer => Join ?? Server ?? "";

    public bool StartsServer => OtherServer == "";

    /// <summary>Whether a game that runs already has all that is wanted, if it plays on the server that was named.</summary>
    public bool IsForPlayers => this is { Scene: null, Screen: null, ScreenShot: null, Asks: false, HasConsole: false, TimesStart: false, NoWindow: false };

    /// <summary>Null when the arguments make no sense.</summary>
    public static PlayOptions? Parse(ReadOnlySpan<string> args)
    {
        var options = new PlayOptions();
        while (args.Length > 0)
        {
            var used = 2;
            switch (args)
            {
                case ["workshop", ..]:
                    options.Scene = "Workshop";
                    used = 1;
                    break;
                case ["--full-screen", ..]:
                    options.FullScreen = true;
                    used = 1;
                    break;
                case ["--time-start", ..]:
                    options.TimesStart = true;
                    used = 1;
                    break;
                case ["--no-window", ..]:
                    options.NoWindow = true;
                    used = 1;
                    break;
                case ["--ask", ..]:
                    options.Asks = true;
                    used = 1;
                    break;
                case ["--console", ..]:
                    options.HasConsole = true;
                    used = 1;
                    break;
                case ["--leaks", ..]:
                    options.FindsLeaks = true;
                    used = 1;
                    break;
                case ["--data", var folder, ..]:
                    options.DataFolder = Path.GetFullPath(folder);
                    break;
                case ["--server", var address, ..]:
                    options.Server = address;
                    break;
                case ["--key", var key, ..]:
                    options.Key = key;
                    break;
                case ["--join", var folder, ..]:
                    options.Join = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
                    break;
                case ["--link", var address, ..]:
                    options.Link = address;
                    break;
                case ["--size", var size, ..] when size.Split('x') is [var width, var height] && IsNumber(width, out var w) && IsNumber(height, out var h)
                    && Math.Min(w, h) >= DesktopWindow.SmallestSide:
                    (options.Width, options.Height) = (w, h);
                    break;
                case ["--scene", var scene, ..]:
                    options.Scene = scene;
                    break;
                case ["--screen", var screen, ..]:
                    options.Screen = screen;
                    break;
                case ["--screenshot", var file, ..] when DesktopHost.CanShoot(file):
                    options.ScreenShot = file;
                    break;
                case ["--frames", var count, ..] when IsNumber(count, out var frames):
                    options.ScreenShotFrame = frames;
                    break;
                default:
                    return null;
            }

            args = args[used..];
        }

        return options.FindsLeaks && !options.HasConsole ? null : options;
    }

    /// <summary>The source tree's own, so that copies of it never share players; else the user's.</summary>
    private static string DefaultFolder()
    {
        for (var folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
        {
            if (File.Exists(Path.Combine(folder, "Orvex.slnx")))
            {
                return Path.Combine(folder, ".data");
            }
        }

        // Without this option its name is empty as long as nothing lies there, as for a new user.
        return Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Orvex");
    }

    private static bool IsNumber(string text, out int number) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out number) && number > 0;
}
