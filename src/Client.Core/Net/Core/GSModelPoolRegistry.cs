using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>Pools of models, by class. Models of other classes are not reused.</summary>
public class GSModelPoolRegistry
{
    readonly Dictionary<Type, GSObjectPool<GSModel>> _pools = new();

    public void RegisterObjectPool<T>(GSObjectPool<GSModel> pool) where T : GSModel => _pools[typeof(T)] = pool;

    public bool CanCreateObject<T>() where T : GSModel => _pools.ContainsKey(typeof(T));

    public T? GetOrCreate<T>() where T : GSModel => (T?)_pools.GetValueOrDefault(typeof(T))?.GetObject();

    public void ReturnBack(GSModel obj)
    {
        if (!_pools.TryGetValue(obj.GetType(), out GSObjectPool<GSModel>? pool))
            return;
        obj.Reset();
        pool.PutObject(obj);
    }
}
