using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.Game.Tests.Server;
using Vantro.Client.Core;
using Vantro.Client.JsonDeserialization;
using Vantro.Engine;
using Vantro.Log;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform;
using Vantro.OrvexServer;
using Xunit;
using Activity = Vantro.Engine.Activity;

namespace Orvex.Game.Tests.Net;

/// <summary>The client's two connections against a local server, stepped frame by frame.</summary>
[Collection("one client")]
public abstract class NetBench : GameBench
{
    protected NetBench()
    {
        (AppInfo.DataFolder, AppInfo.CacheFolder) = (Path.Combine(DataFolder, "client"), Path.Combine(DataFolder, "cache"));
        Chance.Seed(1);
        Loop.Begin(Time);
        DateTimeUtils.ResetDelta();
        Debug.Current = Lines;
        if (CodeGenJSONDeserializer.TypeToDeserializer.Count == 0)
        {
            GeneratedJSONDeserializer.Init();
        }

        Coroutines = new SceneObject("host").AddComponent<HubCoroutine>();
        var account = Task.Run(() => NewAccount()).Result;
        Session = (string)account["instance_session_id"]!;
        Player = (string)account["instance_account"]!["account_id"]!;
        ToPlatform = new PlatformConnection(Host.Address.Url, Host.Address.ApiKey, Coroutines, Services, Errors);
        ToGame = new GameConnection(Host.Address.Url, Coroutines, Texts, Services, Errors);
        ToGame.Initialise(Session, "1.0", true);
        // The services need a whole game around them, and only the way to them is of interest here.
        ToGame.Records.Clear();
        Loop.Add(FramePhase.Updates, Tick);
    }

    private protected Lines Lines { get; } = new();

    private protected HeldTexts Texts { get; } = new();

    private protected ErrorList Errors { get; } = new();

    private protected PlatformConnection ToPlatform { get; }

    private protected GameConnection ToGame { get; }

    protected string Player { get; }

    protected HubCoroutine Coroutines { get; }

    protected GSServiceRegistry Services { get; } = new();

    /// <summary>A part of the name of what is meant to hang because its other side is no server of ours. The rest is waited for.</summary>
    protected string? Endless { get; set; }

    protected void Pass(double seconds, double frame = 0.25)
    {
        for (var passed = 0.0; passed < seconds; passed += frame)
        {
            Traffic.Step(Time, (float)frame, Host, Endless);
        }
    }

    /// <summary>Runs frames, in which no time passes unless told, until something has happened on the other side.</summary>
    protected void Await(Func<bool> condition, string what, double frame = 0)
    {
        var clock = System.Diagnostics.Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(clock.Elapsed < Traffic.Patience, $"Waited in vain for {what}. Under way: {string.Join(", ", Activity.Names)}");
            if (frame > 0)
            {
                Pass(frame, frame);
            }
            else
            {
                Loop.Step(0);
                Thread.Yield();
            }
        }
    }

    /// <summary>Gives the server a command without leaving the main thread.</summary>
    protected string Command(string command) => Task.Run(() => Control(command)).Result;

    public override void Dispose()
    {
        Loop.Remove(FramePhase.Updates, Tick);
        GSService.StopAllServices();
        ToGame.Dispose();
        ToPlatform.Dispose();
        Loop.End();
        base.Dispose();
        GC.SuppressFinalize(this);
        Assert.DoesNotContain(Lines.All, line => line.Contains(Session, StringComparison.Ordinal));
    }

    protected override void AwaitJobs() => Jobs.Await();

    private void Tick()
    {
        ToPlatform.LifecycleUpdatedEventHandler();
        ToGame.TickServer();
    }
}

internal sealed class Lines : ILogger
{
    private readonly List<string> _all = [];

    public IReadOnlyList<string> All
    {
        get
        {
            lock (_all)
            {
                return _all.ToList();
            }
        }
    }

    public void Log(string message, int logGroup, LogLevel logLevel, object? context, object?[] args) =>
        Add(args.Length == 0 ? message : string.Format(message, args));

    public void Log(Exception exception, int logGroup, object? context) => Add(exception.ToString());

    private void Add(string line)
    {
        lock (_all)
        {
            _all.Add(line);
        }
    }
}

/// <summary>Fetches no texts, and takes as long for it as a test wants.</summary>
internal sealed class HeldTexts : IDataCompositor
{
    private Action? _held;

    public bool IsHeld { get; set; }

    public bool Fails { get; set; }

    public void DataRequired(ICompositedData model)
    {
    }

    public void Start(Action onFinish)
    {
        if (Fails)
        {
            throw new System.IO.InvalidDataException();
        }

        if (IsHeld)
        {
            _held = onFinish;
        }
        else
        {
            onFinish();
        }
    }

    public void Release()
    {
        IsHeld = false;
        _held!();
    }
}

internal sealed class ErrorList : List<GSError>, IGSErrorHandler
{
    public void OnGSError(GSError error) => Add(error);
}

internal sealed class GameConnection(string url, ICoroutine host, IDataCompositor texts, GSServiceRegistry services, IGSErrorHandler errors) : GameServer(
    $"{url}/game/001", $"{url.Replace("http", "ws")}/push/001", host, new DateTimeFactory(), texts, services, null, null, true, errors)
{
    public RequestDispatcher Dispatcher => Context.Internals.ReqDispatch;

    public IHttpClient Client => HttpClient;

    public ErrorContainer Errors => Context.Internals.ErrorContainer;

    public GameServerModelRegistry Records => (GameServerModelRegistry)Context.Internals.ModelRegistry;
}

internal sealed class PlatformConnection(string url, string key, ICoroutine host, GSServiceRegistry services, IGSErrorHandler errors) : PlatformServer(
    new PlatformServerConfig
    {
        SettingsUrl = url + "/accounts/v1", ApiVersionHeader = "X-Version", GameVersion = "1.0", ApiKey = key, ProductCode = "orvex",
        CoroutineStarter = host, DateTimeFactory = new DateTimeFactory(), ServiceRegistry = services, ErrorHandler = errors,
    }, true)
{
    public RequestDispatcher Dispatcher => Context.Internals.ReqDispatch;

    public ErrorContainer Errors => Context.Internals.ErrorContainer;
}
