using System;
using System.Collections.Generic;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Client.Core;

public delegate void LifecycleUpdateEventDelegate();
public delegate void SimpleBoolEvent(bool value);

/// <summary>
/// The moments of the whole application, for code without a scene object. A handler is held once; adding it
/// again moves it to the end.
/// </summary>
public static class LifecycleManagerEvents
{
    static Action? updated;
    static LifecycleUpdateEventDelegate? quit;
    static SimpleBoolEvent? paused;
    static Action? memoryWarning;
    static Action<ProductInfoHolder?>? gameInfoRetrieved;
    static readonly List<Action> sessionStarted = new(10);
    static readonly List<Action> sessionEnded = new(10);

    /// <summary>Raised once a frame.</summary>
    public static event Action LifecycleUpdatedEvent
    {
        add => updated = updated - value + value;
        remove => updated -= value;
    }

    public static event LifecycleUpdateEventDelegate LifecycleQuitEvent
    {
        add => quit = quit - value + value;
        remove => quit -= value;
    }

    /// <summary>True when the application pauses, false when it goes on.</summary>
    public static event SimpleBoolEvent ApplicationPauseEvent
    {
        add => paused = paused - value + value;
        remove => paused -= value;
    }

    public static event Action DidReceiveMemoryWarningEvent
    {
        add => memoryWarning = memoryWarning - value + value;
        remove => memoryWarning -= value;
    }

    public static event Action<ProductInfoHolder?> GameInfoRetrievedEvent
    {
        add => gameInfoRetrieved = gameInfoRetrieved - value + value;
        remove => gameInfoRetrieved -= value;
    }

    /// <summary>The player has entered the game. The handler added last runs first.</summary>
    public static event Action GameSessionStartedEvent
    {
        add => Add(sessionStarted, value);
        remove => sessionStarted.Remove(value);
    }

    /// <summary>The game goes back to the login. The handler added last runs first.</summary>
    public static event Action GameSessionEndedEvent
    {
        add => Add(sessionEnded, value);
        remove => sessionEnded.Remove(value);
    }

    public static void TriggerLifecycleUpdateEvent() => Raise(updated, static (handler, _) => handler(), 0);
    public static void TriggerLifecycleQuitEvent() => Raise(quit, static (handler, _) => handler(), 0);
    public static void TriggerApplicationPauseEvent(bool isPaused) => Raise(paused, static (handler, value) => handler(value), isPaused);
    public static void TriggerDidReceiveMemoryWarningEvent() => Raise(memoryWarning, static (handler, _) => handler(), 0);
    public static void TriggerGameInfoRetrievedEvent(ProductInfoHolder? info) => Raise(gameInfoRetrieved, static (handler, value) => handler(value), info);
    public static void TriggerGameSessionStartedEvent() => RaiseBackwards(sessionStarted);
    public static void TriggerGameSessionEndedEvent() => RaiseBackwards(sessionEnded);

    /// <summary>Connections, and others that outlive a reload, have ended with the game that made them.</summary>
    internal static void Forget() => (updated, quit, paused) = (null, null, null);

    static void Add(List<Action> handlers, Action handler)
    {
        handlers.Remove(handler);
        handlers.Add(handler);
    }

    /// <summary>A handler that fails doesn't keep the others from their turn: a server must tick although the other's tick broke.</summary>
    static void Raise<THandler, TArgument>(THandler? handlers, Action<THandler, TArgument> call, TArgument argument) where THandler : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                call(handler, argument);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    /// <summary>Backwards, so that a handler may leave while it runs.</summary>
    static void RaiseBackwards(List<Action> handlers)
    {
        for (var i = handlers.Count - 1; i >= 0; i--)
        {
            try
            {
                handlers[i]?.Invoke();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}
