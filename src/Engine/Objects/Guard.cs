using System;

namespace Vantro.Engine;

/// <summary>Logs a fault and keeps it from ending anything but the step that it happened in.</summary>
internal static class Guard
{
    public static void Run(Behaviour behaviour, Action<Behaviour> step)
    {
        try
        {
            step(behaviour);
        }
        catch (Exception e)
        {
            Log.Exception(e, behaviour);
        }
    }

    /// <summary>Tells all listeners of an event, also those behind one that throws.</summary>
    public static void Raise(this Action listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            Run(listener);
        }
    }

    /// <inheritdoc cref="Raise(Action)"/>
    public static void Raise<T>(this Action<T> listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            Run(value, listener);
        }
    }

    /// <inheritdoc cref="Raise(Action)"/>
    public static void Raise<T1, T2>(this Action<T1, T2> listeners, T1 first, T2 second)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(first, second);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }

    public static void Run<T>(T item, Action<T> step)
    {
        try
        {
            step(item);
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    public static void Run(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }
}
