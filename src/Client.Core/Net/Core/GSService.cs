using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Networking.Core;

/// <summary>
/// One field of what a server does for the game. It lives as long as the connection: the context ticks it once a frame.
/// Override the hooks at the end.
/// </summary>
public abstract class GSService : IGSService, IGSServiceInternal
{
    static Action? _stopAllServicesDelegate;

    protected UpdateGateKeeper _gateKeeper;

    HeardNews _heard;

    protected GSService(ServerContext ctx)
    {
        IncrementalJsonParsing = ctx.Internals.IncrementalJsonParsing;
        JsonParser = ctx.Internals.JsonParser;
        Bind(ctx);
        _stopAllServicesDelegate += Stop;
    }

    public bool IncrementalJsonParsing { get; }
    public bool IsStopped { get; private set; }
    public bool IsApplicationPaused { get; private set; }

    protected GSServiceRegistry Services { get; private set; }

    /// <summary>Tells also which context the service belongs to.</summary>
    protected RequestDispatcher Dispatcher { get; private set; }

    protected PayloadProcessor PayloadProcessor { get; private set; }
    protected GSModelRegistry Models { get; private set; }
    protected ErrorContainer Errors { get; private set; }
    protected IDateTimeFactory DateTimeFactory { get; private set; }
    protected ICoroutine Coroutine { get; private set; }
    protected Scheduler Scheduler { get; private set; }

    /// <summary>The platform's services have none.</summary>
    protected IDataCompositor? DataCompositor { get; private set; }

    protected internal IErrorReporter? ErrorReporter { get; private set; }

    protected IJsonParser JsonParser { get; }

    /// <summary>Stops every service ever made, whatever server it belongs to.</summary>
    public static void StopAllServices() => _stopAllServicesDelegate?.Raise();

    public void TickInternal() => Tick();

    public void StopInternal() => IsStopped = true;

    public bool UsingThisContext(ServerContext ctx) => Dispatcher == ctx.Internals.ReqDispatch;

    public void UnregisterEventsInternal(ServerContext serverContext)
    {
        _heard.Forget();
        UnregisterEvents(serverContext);
    }

    public void RegisterEventsInternal(ServerContext serverContext) => RegisterEvents(serverContext);

    public void OnApplicationQuitInternal() => OnApplicationQuit();

    public void OnApplicationPauseInternal(bool paused)
    {
        IsApplicationPaused = paused;
        OnApplicationPause(paused);
    }

    /// <summary>
    /// Asks a question. Whoever asks the same while its answer is on its way gets that answer, too; the first one's <paramref name="errorHandling"/> counts for all.
    /// </summary>
    /// <inheritdoc cref="Dispatch"/>
    protected void Query<T>(HttpRequest request, CallbackContainer<T>? callbacks, Func<T> readAnswer, string? parser = null,
        CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError)
    {
        if (Dispatcher.FindTwin(request)?.Askers is List<CallbackContainer<T>?> others)
        {
            others.Add(callbacks);
            return;
        }

        List<CallbackContainer<T>?> askers = [callbacks];
        request.Askers = askers;
        Dispatch(request, new CallbackContainer<T>(answer => askers.AnswerAll(asker => asker.OnSuccess?.Invoke(answer)),
            error => askers.AnswerAll(asker => asker.OnError?.Invoke(error)), callbacks?.OnRetry), readAnswer, parser, errorHandling);
    }

    /// <summary>Gives an order and tells the caller how it went; what the reply brought is read when it went well. The same order twice at a time is refused.</summary>
    /// <param name="parser">Reads the whole reply in place of those of its keys.</param>
    protected void Dispatch<T>(HttpRequest request, CallbackContainer<T>? callbacks, Func<T> readAnswer, string? parser = null,
        CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError)
    {
        request.OnRetry ??= callbacks?.OnRetry;
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            if (succeeded)
            {
                T answer = readAnswer();
                callbacks?.OnSuccess?.Invoke(answer);
            }
            else
                callbacks?.OnError?.Invoke(Errors.FetchError(request.Uid));
        }, parser, errorHandling);
    }

    /// <summary>Joins an event until the service ends, as in <c>Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnAllianceChanged)</c>. Call it in <see cref="RegisterEvents"/>.</summary>
    protected void Hear<TNews, T>(ref TNews news, T listener) where TNews : struct, INews<T> where T : Delegate => _heard.Keep(news.Join(listener), listener);

    /// <inheritdoc cref="Hear{TNews, T}"/>
    protected void Hear<T>(ref News<T> news, T listener) where T : Delegate => Hear<News<T>, T>(ref news, listener);

    /// <summary>Runs once a frame.</summary>
    protected virtual void Tick()
    {
    }

    /// <summary>Runs when all services are there.</summary>
    protected virtual void RegisterEvents(ServerContext ctx)
    {
    }

    protected virtual void UnregisterEvents(ServerContext ctx)
    {
    }

    protected virtual void OnApplicationQuit()
    {
    }

    protected virtual void OnApplicationPause(bool paused)
    {
    }

    /// <summary>The session is about to end: so do timers and periodic requests.</summary>
    public virtual void Stop()
    {
    }

    [MemberNotNull(nameof(Dispatcher), nameof(PayloadProcessor), nameof(Models), nameof(DateTimeFactory), nameof(Services), nameof(Errors), nameof(Coroutine), nameof(Scheduler))]
    void Bind(ServerContext ctx)
    {
        Dispatcher = ctx.Internals.ReqDispatch;
        PayloadProcessor = ctx.Internals.PayloadProcessor;
        Models = ctx.Api.Models;
        DateTimeFactory = ctx.Internals.DateTimeFactory;
        Services = ctx.Api.Services;
        Errors = ctx.Internals.ErrorContainer;
        Coroutine = ctx.Internals.Coroutine;
        Scheduler = ctx.Internals.Scheduler;
        DataCompositor = ctx.Internals.DataCompositor;
        ErrorReporter = ctx.Internals.ErrorReporter;
    }
}
