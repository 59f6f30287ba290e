using System;
using System.Collections.Generic;

namespace Vantro.Client.Lerping;

/// <summary>Advances its elements together, in the order in which they came.</summary>
public class Ticker : ITicker
{
    readonly List<ITickable> _elements;
    readonly HashSet<ITickable> _tickablesIndex;

    public Ticker(int capacity)
    {
        _elements = new List<ITickable>(capacity);
        _tickablesIndex = new HashSet<ITickable>(capacity, ReferenceEqualityComparer.Instance);
    }

    public void Subscribe(ITickable element)
    {
        if (_tickablesIndex.Add(element))
            _elements.Add(element);
    }

    public void Unsubscribe(ITickable element)
    {
        if (_tickablesIndex.Remove(element))
            _elements.RemoveAt(_elements.FindIndex(held => ReferenceEquals(held, element)));
    }

    public void Clear()
    {
        _elements.Clear();
        _tickablesIndex.Clear();
    }

    /// <summary>Elements may come and go meanwhile; one that joins is ticked in the same pass.</summary>
    public void Tick(float deltaTime)
    {
        for (var i = 0; i < _elements.Count; i++)
        {
            var element = _elements[i];
            if (!Alive.IsAlive(element))
            {
                Debug.LogError("[TICKER] Found a null element. Please ensure the element unsubscribe correctly when destroyed.");
                Unsubscribe(element);
                i--;
                continue;
            }

            try
            {
                element.Tick(deltaTime);
            }
            catch (Exception exception)
            {
                // Taken out, or it would fail in every frame.
                Debug.LogException(exception);
                if (i < _elements.Count && ReferenceEquals(_elements[i], element))
                    i--;
                Unsubscribe(element);
            }
        }
    }
}
