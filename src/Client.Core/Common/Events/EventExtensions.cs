/*
 * Calls the listeners of a delegate one by one, each in its own try block, so that an exception
 * goes to Debug.LogException and the loop carries on. Invoking the delegate directly would stop at
 * the first listener that throws. The Raise overloads pass up to four values to Action delegates;
 * RaiseBy serves other delegate types by handing each listener to a callback that makes the call.
 * The overload for News also asks before each call whether the listener is still there.
 */
using System;

/// <summary>How events are told. One listener that fails is logged, and keeps the news neither from those behind it nor from what follows the call.</summary>
public static class EventExtensions
{
    public static void Raise(this Action listeners)
    {
        // Delegates are immutable, so this walks the list as it stood at the call: a listener
        // removed by an earlier one is still called in this round, and one added now has to wait
        // for the next.
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    /// <inheritdoc cref="Raise(Action)"/>
    public static void Raise<T>(this Action<T> listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(value);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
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
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    /// <inheritdoc cref="Raise(Action)"/>
    public static void Raise<T1, T2, T3>(this Action<T1, T2, T3> listeners, T1 first, T2 second, T3 third)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(first, second, third);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    /// <inheritdoc cref="Raise(Action)"/>
    public static void Raise<T1, T2, T3, T4>(this Action<T1, T2, T3, T4> listeners, T1 first, T2 second, T3 third, T4 fourth)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(first, second, third, fourth);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    /// <summary>For delegate types of an event's own: <c>Hit?.RaiseBy(listener => listener(ship, damage))</c>.</summary>
    public static void RaiseBy<T>(this T listeners, Action<T> tell) where T : Delegate
    {
        // Each item is a delegate with a single target, typed as T, so tell can invoke it with
        // whatever arguments it has captured.
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                tell(listener);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }

    /// <summary>Tells all who listen, also those behind one that throws. Whoever has left meanwhile isn't told.</summary>
    public static void RaiseBy<T>(this News<T> news, Action<T> tell) where T : Delegate
    {
        // Read once, so that the indexes below keep referring to the same array throughout the
        // loop.
        var told = news.Present;
        for (var i = 0; i < told.Length; i++)
        {
            try
            {
                // Asked right before each call and not once up front, because a listener told
                // earlier in this loop may have made a later one leave. The index goes along with
                // the delegate to say which entry is meant.
                if (news.IsHeardBy(told[i], i))
                    tell(told[i]);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}
