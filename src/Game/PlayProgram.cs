using System;
using System.IO;
using System.Reflection;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop;

namespace Vantro.Game;

/// <summary>The game in its window, with a local server beside it unless another one is named.</summary>
internal static class PlayProgram
{
    private const string FirstScene = "MasterScene";

    private static readonly Assembly Client = typeof(OrvexApp).Assembly;

    private const int BadArguments = 2;
    private const int NoDisplay = 3;
    private const int NoServer = 4;

    public static int Run(string[] args)
    {
        if (PlayOptions.Parse(args) is not { } options)
        {
            Console.Error.WriteLine(PlayOptions.Usage);
            return BadArguments;
        }

        AppInfo.Identifier = "orvex";
        AppInfo.DataFolder = options.DataFolder;
        AppInfo.CacheFolder = Path.Combine(options.DataFolder, "cache");
        using var log = new ClientLog(Path.Combine(options.DataFolder, "logs", "client.log"));
        try
        {
            AssetLibrary.OpenPackage(Client);
            using var host = new DesktopHost(new WindowOptions { Title = "Orvex", Width = options.Width, Height = options.Height, FullScreen = options.FullScreen });
            using var server = options.StartsServer ? ServerProcess.Start(options.DataFolder) : null;
            var address = server?.Address ?? AddressOf(options);
            Play(host, options, address);
            return 0;
        }
        catch (NoDisplayException e)
        {
            Console.Error.WriteLine($"orvex: {e.Message}");
            return NoDisplay;
        }
        catch (IOException e)
        {
            Console.Error.WriteLine($"orvex: {e.Message}");
            return NoServer;
        }
    }

    /// <summary>The server of another player on this machine, or one that was named.</summary>
    private static ServerAddress? AddressOf(PlayOptions options) => options.Join is { } folder
        ? ServerAddress.Read(folder) ?? throw new IOException($"No server ever ran on {folder}.")
        : null;

    private static void Play(DesktopHost host, PlayOptions options, ServerAddress? local)
    {
        ClientSettings.Provide(local?.Url ?? options.Server!, local?.ApiKey ?? options.Key);
        Loop.Begin(null, Client);
        if (options.ScreenShot is { } path)
        {
            host.ShootAndQuit(path, options.ScreenShotFrame);
        }

        Scenes.Load(options.Scene ?? FirstScene);
        host.Run();
        Loop.End();
    }
}
