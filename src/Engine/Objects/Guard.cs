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
    public static void TellAll<T>(T? listeners, Action<T> tell) where T : Delegate => TellAll(listeners, tell, static (listener, tell) => tell(listener));

    public static void TellAll<T, TValue>(T? listeners, TValue value, Action<T, TValue> tell) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                tell(listener, value);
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
