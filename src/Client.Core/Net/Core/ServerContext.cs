#nullable disable
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;

namespace Vantro.Networking.Core;

/// <summary>All that the requests and services of one server share. It lives as long as the connection and is reset in place.</summary>
public class ServerContext
{
    public PublicComponents Api { get; } = new();
    public InternalComponents Internals { get; } = new();

    /// <summary>Set for the websocket services of both servers.</summary>
    public ProxySettings ProxyWebSockets
    {
        set
        {
            foreach (WebSocketsBase service in Api.Services?.Values.OfType<WebSocketsBase>() ?? [])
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

        Api.Models = new GSModelRegistry();
        Api.Services = dependencies.ServiceRegistry;
        Internals.ModelPools = new GSModelPoolRegistry();
        Internals.Parsers = new GSParserRegistry();
        Internals.ReqDispatch = new RequestDispatcher(this, dependencies);
        Internals.PayloadProcessor = new PayloadProcessor(this, dependencies);
        Internals.Scheduler = new Scheduler();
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
        Internals.ModelRegistry?.RegisterComponents(Internals.ReqDispatch, Internals.ErrorContainer, Internals.DataCompositor, Internals.PayloadProcessor);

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

    /// <summary>Drops the requests, tasks and models of this server.</summary>
    public void ResetServerContext()
    {
        Internals.Scheduler.CLearAllTasks();
        Internals.NetworkClient.Reset();
        Internals.ReqDispatch.Reset();
        Api.Models.Clear();
        Internals.ModelRegistry?.Clear();
    }

    /// <summary>Each phase ends for all services before the next begins.</summary>
    public void ResetServices()
    {
        List<IGSServiceInternal> services = OwnServices();
        TellEach(services, service => service.OnAboutToResetInternal());
        TellEach(services, service => service.UnregisterEventsInternal(this));
        Api.Services.Resetting = true;
        TellEach(services, service => service.ResetInternal(this));
        Api.Services.Resetting = false;
        TellEach(services, service => service.RegisterEventsInternal(this));
    }

    /// <summary>Ends the requests that are out; nobody hears of them again.</summary>
    public void KillAllNetworkRequests()
    {
        Internals.NetworkClient.Reset();
        Internals.ReqDispatch.ForgetRequests();
    }

    public void Quit() => TellEach(OwnServices(), service => service.OnApplicationQuitInternal());

    /// <summary>Leaves the static events, which outlive the connection.</summary>
    public void Close()
    {
        TellEach(OwnServices(), service => service.UnregisterEventsInternal(this));
        Internals.ReqDispatch.Close();
    }

    public void OnApplicationPause(bool paused) => TellEach(OwnServices(), service => service.OnApplicationPauseInternal(paused));

    /// <summary>A service that fails doesn't keep the others from what they must hear.</summary>
    static void TellEach(List<IGSServiceInternal> services, Action<IGSServiceInternal> tell)
    {
        foreach (IGSServiceInternal service in services)
        {
            try
            {
                tell(service);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    List<IGSServiceInternal> OwnServices() =>
        Api.Services.Values.Cast<IGSServiceInternal>().Where(service => service.UsingThisContext(this)).ToList();

    public class PublicComponents
    {
        public GSServiceRegistry Services { get; set; }
        public GSModelRegistry Models { get; set; }
    }

    public class InternalComponents
    {
        public const int ModelTypeCount = 30;

        public GSModelPoolRegistry ModelPools { get; set; }
        public IHttpClient NetworkClient { get; set; }
        public GSParserRegistry Parsers { get; set; }
        public RequestDispatcher ReqDispatch { get; set; }
        public Scheduler Scheduler { get; set; }
        public IDateTimeFactory DateTimeFactory { get; set; }
        public ICoroutine Coroutine { get; set; }
        public StatsManager Stats { get; set; }
        public ErrorContainer ErrorContainer { get; set; }
        public IGSErrorHandler ErrorHandler { get; set; }
        public IDataCompositor DataCompositor { get; set; }
        public ModelRegistry ModelRegistry { get; set; }
        public INewFlagsHandler NewFlagsHandler { get; set; }
        public IErrorReporter ErrorReporter { get; set; }
        public bool IncrementalJsonParsing { get; set; }
        public IJsonParser JsonParser { get; set; }
        public PayloadProcessor PayloadProcessor { get; set; }
    }

    public struct ProxySettings
    {
        public bool Enabled;
        public string Address;
    }
}
