using System;
using System.Collections.Concurrent;
using System.IO;
using System.Runtime.CompilerServices;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Login;
using Vantro.Game;
using Vantro.Networking.Core;
using Vantro.Orvex.SlideShow;

namespace Orvex.Game.Tests.Bench;

/// <summary>The client in this process. It is static: one ends before the next begins, which finds what that has left in the folder.</summary>
internal static class GameClient
{
    /// <summary>The web pages that any game of this process has opened. They stay off the desktop of whoever runs the tests.</summary>
    public static ConcurrentQueue<string> OpenedPages { get; } = new();

    /// <summary>Whether the player is in the game, to whatever it has led first.</summary>
    public static bool HasArrived =>
        Hub.Initialized && Hub.SectionManager is { IsSectionChangeInProgress: false, CurrentSection: var section } && !Vantro.Client.Sections.Utils.IsAppInitSection(section);

    /// <param name="time">Null for the machine's.</param>
    /// <param name="scene">Null for an empty one.</param>
    /// <param name="asks">Whether a developer may choose servers and account.</param>
    /// <param name="tellsTheBeginning">Whether a new device tells how it all began, as it does for players.</param>
    public static void Begin(string folder, ServerAddress server, TimeProvider? time, string? scene = "MasterScene", bool asks = false, bool tellsTheBeginning = false)
    {
        AppInfo.Identifier = "orvex";
        AppInfo.DataFolder = Path.Combine(folder, "client");
        AppInfo.CacheFolder = Path.Combine(folder, "cache");
        OrvexApp.Open = () => Open(server, time, scene, asks, tellsTheBeginning);
        OrvexApp.Open();
    }

    private static void Open(ServerAddress server, TimeProvider? time, string? scene, bool asks, bool tellsTheBeginning)
    {
        AssetLibrary.OpenPackage(ClientCode.Assemblies);
        ClientSettings.Provide(server.Url, server.ApiKey, asks);
        Loop.Begin(time, ClientCode.Assemblies);
        if (!tellsTheBeginning)
        {
            SlideShowDirector.Skip();
        }

        if (scene is not null)
        {
            FirstScene.Open(scene);
        }
    }

    public static void End()
    {
        Loop.End();
        Hub.Forget();
    }

    [ModuleInitializer]
    internal static void KeepTheBrowserClosed() => OrvexApp.StartBrowser = static address =>
    {
        OpenedPages.Enqueue(address);
        return null;
    };
}
