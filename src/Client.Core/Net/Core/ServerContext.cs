using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Networking.Core;

/// <summary>All that the requests and services of one server share. It lives as long as the connection.</summary>
public class ServerContext
{
    const string WhenItLeft = "when it stopped listening";

    public PublicComponents Api { get; } = new();
    public InternalComponents Internals { get; } = new();

    /// <summary>Set for the websocket services of both servers.</summary>
    public ProxySettings ProxyWebSockets
    {
        set
        {
            foreach (WebSocketsBase service in Api.Services.Values.OfType<WebSocketsBase>())
            {
                service.ProxyUrl = value.Address;
                service.Proxy = value.Enabled;
            }
        }
    }

    public void InitialiseAll(CoreDependencies dependencies)
    {
        Internals.ErrorReporter = dependencies.ErrorReporter;
        // The dispatcher takes the client from here.
        Internals.NetworkClient = dependencies.HttpClient;

        Api.Services = dependencies.ServiceRegistry;
#if DEBUG
        Internals.ReqDispatch = new ErrorRequestDispatcher(this, dependencies);
#else
        Internals.ReqDispatch = new RequestDispatcher(this, dependencies);
#endif
        Internals.PayloadProcessor = new PayloadProcessor(this, dependencies);
        Internals.Stats = new StatsManager(dependencies.ErrorStatisticsSampleSize);
        Internals.ErrorContainer = new ErrorContainer(dependencies.ErrorHistorySize, dependencies.DateTimeFactory);
        Internals.DateTimeFactory = dependencies.DateTimeFactory;
        Internals.Coroutine = dependencies.Coroutine;
        Internals.DataCompositor = dependencies.DataCompositor;
        Internals.NewFlagsHandler = dependencies.NewFlagsHandler;
        Internals.ModelRegistry = dependencies.ModelRegistry;
        Internals.ErrorHandler = dependencies.ErrorHandler;
        Internals.IncrementalJsonParsing = dependencies.IncrementalJsonParsing;
        Internals.JsonParser = dependencies.JsonParser;
        Internals.ModelRegistry.RegisterComponents(Internals.ReqDispatch, Internals.ErrorContainer, Internals.DataCompositor, Internals.PayloadProcessor);

        dependencies.ContextInitialiser.RegisterParsers(this);
        dependencies.ContextInitialiser.RegisterServices(this);
        dependencies.ContextInitialiser.RegisterEvents(this);
        dependencies.ContextInitialiser.RegisterModelPools(this);
    }

    /// <summary>Ticks the services of both servers: they share one registry.</summary>
    public void Tick()
    {
        Internals.Scheduler.Tick();
        for (int i = 0; i < Api.Services.Values.Count; i++)
        {
            var service = (GSService)Api.Services.Values[i];
            if (service.IsStopped)
                continue;
            try
            {
                service.TickInternal();
            }
            catch (Exception exception)
            {
                // Mostly the fault of somebody who listens; the services after it must not miss the frame for that.
                Debug.LogErrorFormat("{0} failed in its tick: {1}", service.GetType().Name, exception);
            }
        }
    }

    public void TickInternalOnly() => Internals.Scheduler.Tick();

    /// <summary>Ends the requests that are out; nobody hears of them again.</summary>
    public void KillAllNetworkRequests()
    {
        Internals.NetworkClient.Reset();
        Internals.ReqDispatch.ForgetRequests();
    }

    public void Quit() => OneByOne.Do(OwnServices(), "at the end of the game", service => service.OnApplicationQuitInternal());

    /// <summary>Leaves the static events, which outlive the connection.</summary>
    public void Close()
    {
        OneByOne.Do(OwnServices(), WhenItLeft, service => service.UnregisterEventsInternal(this));
        Internals.ReqDispatch.Close();
    }

    public void OnApplicationPause(bool paused) =>
        OneByOne.Do(OwnServices(), "when the game paused or went on", service => service.OnApplicationPauseInternal(paused));

    List<IGSServiceInternal> OwnServices() =>
        Api.Services.Values.Cast<IGSServiceInternal>().Where(service => service.UsingThisContext(this)).ToList();

    /// <summary>Filled by <see cref="InitialiseAll"/>, before anybody else sees the context.</summary>
    public class PublicComponents
    {
        public GSServiceRegistry Services { get; set; } = new();
        public GSModelRegistry Models { get; } = new();
    }

    /// <inheritdoc cref="PublicComponents"/>
    public class InternalComponents
    {
        public const int ModelTypeCount = 30;

        public GSModelPoolRegistry ModelPools { get; } = new();
        public IHttpClient NetworkClient { get; set; } = null!;
        public GSParserRegistry Parsers { get; } = new();
        public RequestDispatcher ReqDispatch { get; set; } = null!;
        public Scheduler Scheduler { get; } = new();
        public IDateTimeFactory DateTimeFactory { get; set; } = new DateTimeFactory();
        public ICoroutine Coroutine { get; set; } = null!;
        public StatsManager Stats { get; set; } = null!;
        public ErrorContainer ErrorContainer { get; set; } = null!;
        public IGSErrorHandler ErrorHandler { get; set; } = null!;
        public IDataCompositor? DataCompositor { get; set; }
        public ModelRegistry ModelRegistry { get; set; } = null!;
        public INewFlagsHandler? NewFlagsHandler { get; set; }
        public IErrorReporter? ErrorReporter { get; set; }
        public bool IncrementalJsonParsing { get; set; }
        public IJsonParser JsonParser { get; set; } = new DefaultJsonParser();
        public PayloadProcessor PayloadProcessor { get; set; } = null!;
    }

    public struct ProxySettings
    {
        public bool Enabled;
        public string Address;
    }
}
