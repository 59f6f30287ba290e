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

    /// <summary>Whoever has left meanwhile isn't told, and one that fails is logged and keeps the news from nobody.</summary>
    public readonly void RaiseBy(Action<T> tell)
    {
        var told = listeners?.All ?? [];
        for (var i = 0; i < told.Length; i++)
        {
            try
            {
                if (listeners!.Has(told[i], i))
                {
                    tell(told[i]);
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }

    readonly void INews.Forget(Predicate<Delegate> leaving) => listeners?.Forget(leaving);

    IListeners INews<T>.Join(T listener)
    {
        (listeners ??= new()).Join(listener);
        return listeners;
    }
}
