using System;

namespace Vantro.Engine;

/// <summary>
/// News or a question whose listeners have a delegate type of their own, which names what they are told or says what they answer. They join and leave
/// as with any other event; whoever asks decides what their answers mean.
/// </summary>
public struct News<T> : INews<T> where T : Delegate
{
    private Listeners<T>? listeners;

    public readonly int Count => listeners?.All.Length ?? 0;

    /// <summary>Whom to ask, or to tell in a way of one's own.</summary>
    public readonly T[] Present => listeners?.Present ?? [];

    public void operator +=(T listener) => (listeners ??= new()).Join(listener);

    public readonly void operator -=(T listener) => listeners?.Leave(listener);

    /// <summary>Whether somebody who listened when <see cref="Present"/> was asked still does.</summary>
    public readonly bool IsHeardBy(T listener, int place) => listeners?.Has(listener, place) == true;

    readonly void INews.Forget(Predicate<Delegate> leaving) => listeners?.Forget(leaving);

    IListeners INews<T>.Join(T listener)
    {
        (listeners ??= new()).Join(listener);
        return listeners;
    }
}
