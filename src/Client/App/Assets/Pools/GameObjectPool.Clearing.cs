using System;
using System.Collections;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Utils;

public partial class GameObjectPool
{
    /// <summary>Ends a pool and what rests in it. What is handed out stays with its user.</summary>
    public IEnumerator Clear(int poolId)
    {
        if (_pools.TryGetValue(poolId, out var pool) && !pool.IsClearing)
            yield return pool.Clearing = Hub.Coroutine.StartCoroutine(ClearObjects(pool));
    }

    public IEnumerator ClearAll()
    {
        foreach (var poolId in _pools.Keys.ToArray())
            yield return Clear(poolId);
    }

    public Routine ClearPool(int poolId) => Hub.Coroutine.StartCoroutine(Clear(poolId));

    public Routine ClearPools() => Hub.Coroutine.StartCoroutine(ClearAll());

    IEnumerator ClearObjects(GameObjectPoolHolder pool)
    {
        // What grows or comes back gets there first.
        yield return null;
        while (pool.PooledObjects.Count > 0)
        {
            for (var i = Math.Min(pool.PooledObjects.Count, QualityManager.PoolInstatiationCountPerFrame); i > 0; i--)
            {
                var asset = pool.PooledObjects.Pop();
                _instances.Remove(asset);
                Destroy(asset);
            }

            yield return null;
        }

        Destroy(pool.PoolRootObject);
        Hub.AssetBundles.AssetBundleManager.DestroyObjectAndAssets(pool.AssetBundleReference);
        _pools.Remove(pool.Data.PoolId);
        pool.Data.PoolId = -1;
        pool.Data.Ready = false;
        pool.Data.PoolAsset = null;
    }
}
