using System;
using System.Collections;
using System.Linq;

namespace Vantro.Client.Utils;

public partial class GameObjectPool
{
    /// <summary>Ends a pool and what rests in it. What is handed out stays with its user.</summary>
    public IEnumerator Clear(int poolId)
    {
        if (_pools.TryGetValue(poolId, out var pool) && !pool.IsClearing)
            yield return pool.Clearing = Routines.StartCoroutine(ClearObjects(pool));
    }

    public IEnumerator ClearAll()
    {
        foreach (var poolId in _pools.Keys.ToArray())
            yield return Clear(poolId);
    }

    public Routine ClearPool(int poolId) => Routines.StartCoroutine(Clear(poolId));

    public Routine ClearPools() => Routines.StartCoroutine(ClearAll());

    IEnumerator ClearObjects(GameObjectPoolHolder pool)
    {
        // What grows or comes back gets there first.
        yield return null;
        while (pool.PooledObjects.Count > 0)
        {
            for (var i = Math.Min(pool.PooledObjects.Count, QualityManager.PoolInstatiationCountPerFrame); i > 0; i--)
                Destroy(pool.PooledObjects.Pop());

            yield return null;
        }

        if (_pools.ContainsValue(pool))
            End(pool);
    }

    /// <summary>The templates end now, as before each login. Whoever needs a pool sets it up again.</summary>
    void WillUnloadAllAssetBundlesListener.OnWillUnloadAllAssetBundles()
    {
        foreach (var pool in _pools.Values.ToArray())
            End(pool);
    }

    void End(GameObjectPoolHolder pool)
    {
        while (pool.PooledObjects.TryPop(out var asset))
            Destroy(asset);
        foreach (var (asset, instance) in _instances)
            if (instance.Pool == pool)
                _instances.Remove(asset);

        Destroy(pool.PoolRootObject);
        pool.AssetBundleReference.DestroyWithAssets();
        _pools.Remove(pool.Data.PoolId);
        pool.Data.PoolId = -1;
        pool.Data.Ready = false;
        pool.Data.PoolAsset = null;
    }
}
