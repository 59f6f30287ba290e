using System;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.Game.Tests.Server;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Login;
using Vantro.Engine.Login.Platforms;
using Vantro.Log;
using Vantro.Networking.Core;
using Vantro.Orvex.Accounts;
using Vantro.OrvexPlatform;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexPlatform.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Starts the client again and again on one data folder, as far as the silent login.</summary>
[Collection("one client")]
public abstract class StartBench : ServerBench
{
    private const int MostFrames = 2000;
    private const string Stack = "live";

    protected StartBench()
        : this(LocalServerOptions.ShippedContent)
    {
    }

    /// <param name="contentFolder">What the server offers.</param>
    protected StartBench(string contentFolder)
        : base(contentFolder) => ClientFolder = Path.Combine(DataFolder, "client");

    protected string ClientFolder { get; }

    /// <summary>Plays on somebody else's server.</summary>
    protected bool IsGuest { get; set; }

    /// <summary>What the client has logged since its last start.</summary>
    protected ConcurrentQueue<string> ClientLog { get; } = new();

    protected AccountSystem Accounts => Hub.App.AccountSystem;

    protected T Service<T>() where T : class => OrvexApp.Service<T>();

    /// <summary>A new process, but for the statics that the engine resets itself.</summary>
    protected void Launch()
    {
        Quit();
        (AppInfo.DataFolder, AppInfo.CacheFolder) = (ClientFolder, Path.Combine(DataFolder, "cache"));
        Debug.Current = new QueueLog(ClientLog);
        ClientLog.Clear();
        AssetLibrary.OpenPackage(ClientCode.Assemblies);
        var packaged = PackagedResources.Source;
        PackagedResources.Source = (path, type) => path == AppConfig.RES_ID ? Settings() : packaged?.Invoke(path, type);
        Chance.Seed(1);
        Loop.Begin(Time);
        Hub.Forget();
        if (!AuthenticationPlatformFactory.CheckForPlatformRegistered(GuestAuthentication.Id))
        {
            DeviceTokenAuthentication.AutoRegisterPlatform();
            GuestAuthentication.AutoRegisterPlatform();
        }

        Hub.Init();
        Hub.App.InitPlatformServer();
        Hub.App.InitAccountSystem();
        Loop.Add(FramePhase.Updates, LifecycleManagerEvents.TriggerLifecycleUpdateEvent);

        UrlConfig? urls = null;
        PlatformConfig? config = null;
        Service<PlatformSettingsService>().RequestPrimaryEndpoint(Stack, new CallbackContainer<UrlConfig>(found => urls = found, null), false);
        Service<PlatformSettingsService>().RequestPlatformSettings(Stack, new CallbackContainer<PlatformConfig>(found => config = found, null), false);
        StepUntil(() => urls != null && config != null, "the settings");
        Hub.App.SetPlatformEndpoints(new PlatformServerEndpointsConfig
        {
            AccountsServerUrl = urls!.AuthServerUrl, GatewayServerUrl = urls.PlatformGatewayServerUrl, ContentsServerUrl = urls.PlatformServicesServerUrl,
            LoggingUrl = urls.PlatformLoggerUrl, LoggingApiVersionHeader = urls.PlatformLoggerApiKey,
        });
    }

    protected AuthenticationOperation SignIn()
    {
        AuthenticationOperation? login = null;
        Accounts.Authentication.InitiateLogin(ref login);
        StepUntil(() => login!.IsDone, "the login");
        return login!;
    }

    /// <summary>Ends the client in an orderly way.</summary>
    protected void Quit()
    {
        if (!Loop.IsPlaying)
        {
            return;
        }

        LifecycleManagerEvents.LifecycleUpdatedEvent -= Hub.App.PlatformServer!.LifecycleUpdatedEventHandler;
        Hub.App.PlatformServer.Dispose();
        Loop.Remove(FramePhase.Updates, LifecycleManagerEvents.TriggerLifecycleUpdateEvent);
        Loop.End();
        // What was read from the preferences is forgotten with their folder.
        AppInfo.DataFolder = Path.Combine(DataFolder, "nobody");
        Preferences.Has("");
    }

    protected void StepUntil(Func<bool> condition, string what, float seconds = 0.05f)
    {
        for (var left = MostFrames; !condition(); left--)
        {
            Assert.True(left > 0, $"Waited in vain for {what}. The log says: " + string.Join("\n", ClientLog.TakeLast(10)));
            Step(seconds);
        }
    }

    protected void Step(float seconds = 0.05f, int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            Traffic.Step(Time, seconds, Host);
        }
    }

    /// <summary>The last parts of the paths that the client asked the accounts and the gateway for.</summary>
    protected string[] AccountRequests() => Log.Split('\n')
        .Where(line => line.Contains("/accounts/v1/") || line.Contains("/gateway/"))
        .Select(line => line.Split(' ').First(word => word.StartsWith('/')))
        .Select(path => path[(path.IndexOf('/', 1) + 4)..])
        .ToArray();

    public override void Dispose()
    {
        Quit();
        Hub.Forget();
        PackagedResources.Source = null;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected override void AwaitJobs() => Jobs.Await();

    private string Settings() => $$"""
        {"platform-api-key": "{{(IsGuest ? Host.Address.ApiKey : Host.Address.OwnKey)}}", "platform-version-header": "X-Version", "platform-product-code": "orvex", "settings_url": "{{Host.Address.Url}}/settings"}
        """;

    private sealed class QueueLog(ConcurrentQueue<string> lines) : ILogger
    {
        public void Log(string message, int logGroup, LogLevel logLevel, object? context, object?[] args) =>
            lines.Enqueue(args.Length == 0 ? message : string.Format(message, args));

        public void Log(Exception exception, int logGroup, object? context) => lines.Enqueue(exception.ToString());
    }
}
