using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>Keeps plain objects for their next use. It makes one when none rests, and never has too many.</summary>
public class ObjectPool<T> where T : class
{
    static readonly Action<T> Nothing = _ => { };

    readonly Stack<T> _free = new();
    readonly Func<T> _create;
    readonly Action<T> _onGet;
    readonly Action<T> _onRelease;
    readonly Action<T> _onDestroy;

    public ObjectPool(Func<T> actionCreate, Action<T>? actionOnGet = null, Action<T>? actionOnRelease = null, Action<T>? actionOnDestroy = null, int preAllocateCount = 0)
    {
        (_create, _onGet, _onRelease, _onDestroy) = (actionCreate, actionOnGet ?? Nothing, actionOnRelease ?? Nothing, actionOnDestroy ?? Nothing);
        var made = new Stack<T>();
        for (var i = 0; i < preAllocateCount; i++)
            made.Push(Get());
        while (made.TryPop(out var element))
            Release(element);
    }

    /// <summary>All that were made, but for those of the engine that are known to have ended.</summary>
    public int countAll { get; private set; }

    public int countActive => countAll - countInactive;
    public int countInactive => _free.Count;

    public T Get()
    {
        // What rested below another object may have ended with it.
        T? element;
        while (_free.TryPop(out element) && HasEnded(element))
            countAll--;
        if (element == null || HasEnded(element))
        {
            element = _create();
            countAll++;
        }

        _onGet(element);
        return element;
    }

    public void Release(T element)
    {
        if (_free.TryPeek(out var last) && ReferenceEquals(last, element))
        {
            Debug.LogError("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }

        if (HasEnded(element))
        {
            countAll--;
            return;
        }

        _onRelease(element);
        _free.Push(element);
    }

    /// <summary>Lets go of what rested below another object and has ended with it.</summary>
    public void ForgetEnded()
    {
        while (_free.TryPeek(out var last) && HasEnded(last))
        {
            _free.Pop();
            countAll--;
        }
    }

    /// <summary>Ends what rests. The pool can be used on.</summary>
    public void Destroy()
    {
        while (_free.TryPop(out var element))
            _onDestroy(element);
    }

    static bool HasEnded(T element) => element is EngineObject { IsDestroyed: true };
}
