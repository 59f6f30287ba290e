using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>
/// What is to be announced, in the order in which it came. It is taken out before it is announced, so that a listener that
/// fails doesn't make it be announced again, and what listeners add waits for the next time.
/// </summary>
sealed class EventBatch<T>
{
    List<T> _items = new();

    public IReadOnlyList<T> Waiting => _items;

    public void Add(T item) => _items.Add(item);

    public void AddOnce(T item)
    {
        if (!_items.Contains(item))
            _items.Add(item);
    }

    public void Remove(T item) => _items.Remove(item);

    public bool TryTake(out List<T> items)
    {
        items = _items;
        if (items.Count == 0)
            return false;

        _items = new List<T>();
        return true;
    }

    public void Clear() => _items.Clear();
}

static class EventBatch
{
    /// <summary>Empties a field that holds a single piece of news beside the batches.</summary>
    public static T? Take<T>(ref T? news)
    {
        var taken = news;
        news = default;
        return taken;
    }
}
