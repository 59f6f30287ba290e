using System;

namespace Vantro.Engine;

/// <summary>Keeps one component's fault from ending the frame.</summary>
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
