using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.Game.Tests.Server;
using Orvex.LocalServer;
using Orvex.LocalServer.Messages.GameServer;
using Vantro.Client.Core;
using Vantro.Client.JsonDeserialization;
using Vantro.Engine;
using Vantro.Log;
using Vantro.Networking.Core;
using Vantro.OrvexServer;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The client's connection to the game server, signed in as a new player, with the local server at the other end.</summary>
[Collection("one client")]
public abstract class ClientBench : GameBench
{
    private const int MostFrames = 2000;

    protected ClientBench()
        : this(LocalServerOptions.ShippedContent)
    {
    }

    protected ClientBench(string contentFolder)
        : base(contentFolder)
    {
        (AppInfo.DataFolder, AppInfo.CacheFolder) = (DataFolder, Path.Combine(DataFolder, "cache"));
        Debug.Current = new ErrorLog(Errors);
        GeneratedJSONDeserializer.Init();
        Chance.Seed(1);
        Loop.Begin(Time);
        // An earlier client may have gone by the clock of another server.
        DateTimeUtils.ResetDelta();
        SignIn().Wait();
        UserPrefs.ChangeCurrentAccount(Session);

        var host = new SceneObject("host").AddComponent<HubCoroutine>();
        var address = Host.Address.Url;
        Connection = new GameServer($"{address}/game/001", $"ws{address["http".Length..]}/push/001", host, new DateTimeFactory(), null!,
            new GSServiceRegistry(), null!, null!, true, null!);
        Connection.Initialise(Session, "1.0.0", false);
        Loop.Add(FramePhase.Queues, Connection.TickServer);
    }

    protected GameServer Connection { get; }

    /// <summary>What the client has logged.</summary>
    protected ConcurrentQueue<string> Errors { get; } = new();

    public override void Dispose()
    {
        Connection.KillAllNetworkRequests();
        Connection.QuitServices();
        Connection.Dispose();
        Loop.Remove(FramePhase.Queues, Connection.TickServer);
        Loop.End();
        base.Dispose();
    }

    protected override void AwaitJobs() => Jobs.Await();

    protected new GameService Game => Service<GameService>();

    /// <summary>What another player asks the server for, who has signed in since.</summary>
    protected Task<ServiceResponse> AskAsOther(string request, string body = "") => base.Game(request, body);

    protected T Service<T>() where T : class => Connection.Services.GetRequiredService<T>();

    protected void StepUntil(Func<bool> condition, float seconds = 0.05f)
    {
        for (var left = MostFrames; !condition(); left--)
        {
            Assert.True(left > 0, "It didn't happen. The log says: " + string.Join("\n", Errors.Take(10)));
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

    /// <summary>Waits for the answer, which has to be a success.</summary>
    protected void Do<T>(Action<CallbackContainer<T>> order)
    {
        var isDone = false;
        order(new CallbackContainer<T>(_ => isDone = true, error => Errors.Enqueue(error?.ToString() ?? "refused")));
        StepUntil(() => isDone || !Errors.IsEmpty);
        Assert.True(Errors.IsEmpty, string.Join("\n", Errors));
        Step(frames: 2);
    }

    protected void Enter()
    {
        StaticSync();
        StepUntil(Sync(SyncLevel.Full));
    }

    /// <summary>Gives so much of every resource that no price matters.</summary>
    protected void MakeRich()
    {
        for (var resource = 1; resource <= 6; resource++)
            Control($"give resource {resource} 100000000").Wait();
        StepUntil(Sync(SyncLevel.Full));
    }

    protected void StaticSync()
    {
        var isDone = false;
        Game.StaticSync(new CallbackContainer<int>(_ => isDone = true, error => Errors.Enqueue($"{error}")), CallbackErrorHandling.Ignore);
        StepUntil(() => isDone);
    }

    protected Func<bool> Sync(SyncLevel level)
    {
        var isDone = false;
        Game.Sync(new CallbackContainer<int>(_ => isDone = true, error => Errors.Enqueue($"{error}")), level,
            RequestTimeoutTolerance.DEFAULT, null, CallbackErrorHandling.Ignore);
        return () => isDone;
    }

    /// <summary>The paths that the client asked the game server for, in their order.</summary>
    protected List<string> Requests() => Log.Split('\n')
        .Where(line => line.Contains("/game/001/"))
        .Select(line => line.Split("/game/001/")[1].Split(' ')[0])
        .ToList();

    private sealed class ErrorLog(ConcurrentQueue<string> lines) : ILogger
    {
        public void Log(string message, int logGroup, LogLevel logLevel, object? context, object?[] args) =>
            lines.Enqueue(args.Length == 0 ? message : string.Format(message, args));

        public void Log(Exception exception, int logGroup, object? context) => lines.Enqueue(exception.ToString());
    }
}
