using System;
using System.Diagnostics;
using System.IO;
using System.Net;
using System.Net.Sockets;
using System.Threading;
using Halvane;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Orvex.Core;
#if DEBUG
using Vantro.Orvex.PlayerTemplate;
#endif

namespace Vantro.Game;

/// <summary>The game in its window, with a local server beside it unless another one is named.</summary>
internal static class PlayProgram
{
    public const int BadArguments = 2;
    private const int NoDisplay = 3;
    private const int NoServer = 4;
    private const int DamagedFiles = 5;

    /// <summary>For a game that is to be joined.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(5);

    /// <summary>For the same game, which the player has closed just now.</summary>
    private static readonly TimeSpan s_patienceWithFormer = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan s_patienceForAnswer = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan s_betweenTries = TimeSpan.FromSeconds(0.5);

    public static int Run(string[] args)
    {
        var chosen = PlayOptions.Parse(args);
        if (chosen is not { NoWindow: false })
        {
            Terminal.Join();
        }

        if (args is ["--help"])
        {
            Console.WriteLine(PlayOptions.Usage);
            return 0;
        }

        if (chosen is not { } options)
        {
            Console.Error.WriteLine(PlayOptions.Usage);
            return BadArguments;
        }

        if (IsTakenOver(options))
        {
            return 0;
        }

        AppInfo.Identifier = "orvex";
        AppInfo.DataFolder = options.DataFolder;
        AppInfo.CacheFolder = Path.Combine(options.DataFolder, "cache");
        DataFolder.Prepare(options.DataFolder);
        using var log = new ClientLog(Path.Combine(options.DataFolder, "logs", "client.log"));
        using var server = new OwnServer(options);
        try
        {
            // First: what belongs to a game that runs already stays as it is.
            using var claim = Claim(options);
            if (claim is null)
            {
                return 0;
            }

            // Whoever starts the game wants to see no workshop.
            using var laterStarts = options is { NoWindow: false, Scene: null, Screen: null } ? new LaterStarts(options.DataFolder, options.OtherServer) : null;
            using var code = KnownCode.TryStart(options.DataFolder, "game");
            if (options.StartsServer)
            {
                server.Start();
            }

            if (options.HasConsole && AppInfo.IsDebugBuild)
            {
                LivingObjects.Watch();
            }

            AssetLibrary.OpenPackage(ClientCode.Assemblies);
            if (options.StartsServer)
            {
                server.AwaitProcess();
            }

            using var host = options.NoWindow && options.ScreenShot is null
                ? null
                : new DesktopHost(new WindowOptions { Title = "Orvex", Width = options.Width, Height = options.Height, FullScreen = options.FullScreen, OffScreen = options.NoWindow });
            var startBrowser = OrvexApp.StartBrowser;
            OrvexApp.StartBrowser = address => WaylandBrowser.TryOpen(address) ? null : startBrowser(address);
            if (laterStarts != null)
            {
                Loop.Add(FramePhase.Queues, () => laterStarts.Take(link => ComeForward(host!, link)));
            }

            if (!options.StartsServer)
            {
                Play(host, options, AddressOf(options));
            }
            else if (server.Await(host) is { } running)
            {
                Meet(running, options);
                Play(host, options, running.Address);
            }

            return Environment.ExitCode;
        }
        catch (Exception e) when (ProblemOf(e) is var (exitCode, words))
        {
            Tell(options, ProgramTexts.LibraryFault(e) ?? e.Message, server.IsGivenUp ? null : words);
            return exitCode;
        }
    }

    /// <returns>Null when another game has started there at the same moment, and has come to the front.</returns>
    private static FolderClaim? Claim(PlayOptions options)
    {
        try
        {
            return new FolderClaim(options.DataFolder, FolderClaim.OfGame, s_patienceWithFormer);
        }
        catch (IOException) when (IsTakenOver(options))
        {
            return null;
        }
    }

    /// <summary>The game that runs on this folder has come to the front, and follows the link.</summary>
    private static bool IsTakenOver(PlayOptions options) =>
        options.IsForPlayers && LaterStarts.Call(options.DataFolder, options.Link ?? "", s_patienceForAnswer, options.OtherServer);

    /// <summary>What ends the program, and what its player reads of it; null where there is no window to say it in.</summary>
    private static (int Code, string? Words)? ProblemOf(Exception e) => e switch
    {
        NoDisplayException => (NoDisplay, null),
        // Perhaps the one that opens windows.
        _ when ProgramTexts.LibraryFault(e) != null => (DamagedFiles, null),
        InvalidDataException or FileNotFoundException or DirectoryNotFoundException => (DamagedFiles, ProgramTexts.FilesDamaged),
        IOException or UnauthorizedAccessException => (NoServer, e.Message),
        _ => null,
    };

    /// <param name="words">For the window; null for none.</param>
    private static void Tell(PlayOptions options, string message, string? words)
    {
        Console.Error.WriteLine($"orvex: {message}");
        if (!options.NoWindow && words != null)
        {
            DesktopHost.Tell("Orvex", words);
        }
    }

    /// <summary>Passes on what the game's own server has to say, and asks what it needs to know.</summary>
    private static void Meet(ServerProcess server, PlayOptions options)
    {
        if (server.News is { } news)
        {
            Tell(options, news, news);
        }

        server.TellNews = late => MainThread.Post(() => Tell(options, late, late));
        OrvexApp.CountGuests = () => server.CountPlayers() - 1;
        Loop.MayClose = MayClose;
        if (!options.Asks)
        {
            // Without a window nobody can answer, and nothing gets lost.
            LostAccount.Offer(server.Address, question => options.NoWindow || DesktopHost.Ask("Orvex", question, ProgramTexts.GoOn, ProgramTexts.BeginAnew));
        }
    }

    /// <summary>Whoever has guests is asked first.</summary>
    private static bool MayClose()
    {
        if (!Hub.Initialized || OrvexApp.CountGuests?.Invoke() is not > 0 || !MessageBox.CanShow())
        {
            return true;
        }

        Hub.SectionManager.AskToLeave();
        return false;
    }

    /// <summary>The server of another player on this machine, or one that was named.</summary>
    private static ServerAddress? AddressOf(PlayOptions options)
    {
        if (options.Join is not { } folder)
        {
            return null;
        }

        // The other game may have been started just now, and get another port than last time.
        for (var patience = Stopwatch.StartNew(); ; Thread.Sleep(s_betweenTries))
        {
            var address = ServerAddress.Read(folder);
            if (address != null && Answers(address))
            {
                return address;
            }

            if (patience.Elapsed > s_patience)
            {
                throw new IOException(address == null ? $"No server ever ran on {folder}." : $"The game on {folder} isn't running. Start it first, then join it.");
            }
        }
    }

    /// <summary>Somebody listens there. Taking the port to find out could keep it from a server that is just starting.</summary>
    private static bool Answers(ServerAddress address)
    {
        try
        {
            using var line = new TcpClient();
            line.Connect(IPAddress.Loopback, address.Port);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    private static void ComeForward(DesktopHost host, string link)
    {
        host.Raise();
        if (link != "")
        {
            HalvanePlatform.Instance.HandleNativeOpenUrl(link);
        }
    }

    private static void Play(DesktopHost? host, PlayOptions options, ServerAddress? local)
    {
        DeveloperTools.AreOn = options.HasConsole;
#if DEBUG
        PlayerTemplateManager.PlayerMaker = local is null ? null : new PlayersToOrder(local);
#endif
        // Without a window nobody sees the pictures, but the game still asks for them.
        AssetLibrary.PictureReader ??= PictureFile.Read;
        OrvexApp.Open = () =>
        {
            AssetLibrary.OpenPackage(ClientCode.Assemblies);
            Begin();
            FirstScene.Open(options.Scene ?? OrvexSceneNames.Master);
        };
        Begin();
        if (options.Link is { } link)
        {
            HalvanePlatform.Instance.HandleNativeOpenUrl(link);
        }

        if (options.Screen is { } screen && !options.FindsLeaks)
        {
            new ScreenPreview(screen, () => Shoot(Clock.Frame)).Begin();
        }
        else
        {
            Shoot(0);
        }

#if DEBUG
        if (options.FindsLeaks && LivingObjects.IsWatched)
        {
            LeakSearch.Begin(options.Screen);
        }
#endif

        if (options.TimesStart)
        {
            new StartReport().Begin();
        }

        FirstScene.Open(options.Scene ?? OrvexSceneNames.Master);
        if (host is null)
        {
            PlainHost.Run();
        }
        else
        {
            host.Run();
        }

        Loop.End();

        void Begin()
        {
            ClientSettings.Provide(local?.Url ?? options.Server!, local?.ApiKey ?? options.Key, options.Asks, options.StartsServer ? local!.OwnKey : local?.FriendKey);
            Loop.Begin(null, ClientCode.Assemblies);
        }

        void Shoot(int now)
        {
            if (options.ScreenShot is { } path)
            {
                host?.ShootAndQuit(path, now + options.ScreenShotFrame);
            }
        }
    }
}
