using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>Keeps a fixed number of objects under names of the caller's choice. What was made at first is all there is.</summary>
public class SimpleGameObjectPool : Behaviour
{
    readonly Dictionary<string, Stack<SceneObject>> _pools = new();
    readonly Dictionary<SceneObject, (string Name, List<ISimplePoolable> Poolables)> _instances = new();

    /// <summary>Where resting objects lie.</summary>
    [Stored(Optional = true)] public Transform? PoolHoldingArea;

    /// <param name="poolAssetName">Under which they are asked for.</param>
    /// <param name="res">The template.</param>
    /// <param name="count">How many.</param>
    /// <param name="frames">Over how many frames they are made.</param>
    /// <param name="preloadCompletedCallback">Gets the name when all are there. May be null.</param>
    public void PrePoolAsset(string poolAssetName, AssetBundleResource res, int count, int frames, Action<string> preloadCompletedCallback)
    {
        if (res is not { IsEmpty: false })
        {
            Debug.LogError("SimpleGameObjectPool: Tried to prepool " + poolAssetName + ", but the resource for that path is null!");
            return;
        }

        res.GetLoadedResource<SceneObject>(this, template => StartRoutine(Make(template)), null, SceneObject);

        IEnumerator Make(SceneObject template)
        {
            var perFrame = count / Math.Clamp(frames, 1, Math.Max(count, 1));
            for (var made = 0; made < count; made++)
            {
                if (made > 0 && made % perFrame == 0)
                    yield return null;
                InstantiatePooledObject(poolAssetName, template);
            }

            preloadCompletedCallback?.Invoke(poolAssetName);
        }
    }

    /// <summary>Null when nothing rests under the name.</summary>
    public SceneObject? GetAsset(string assetName, Transform parentTrans)
    {
        SceneObject? asset = null;
        while (asset == null)
        {
            if (!_pools.TryGetValue(assetName, out var pool) || !pool.TryPop(out asset))
                return null;
        }

        var poolables = _instances[asset].Poolables;
        Tell(poolables, poolable => poolable.OnWillBeSpawned(this));

        // Particles in the world must not be drawn out from the old place to the new.
        var inWorld = asset.GetComponentsInChildren<ParticleSystem>(true).Where(particles => particles.SimulatesInWorld).ToList();
        inWorld.ForEach(particles => particles.SimulatesInWorld = false);
        foreach (var particles in asset.GetComponentsInChildren<ParticleSystem>(true))
            particles.Clear();
        asset.Transform.SetParent(parentTrans, false);
        asset.SetActive(true);
        inWorld.ForEach(particles => particles.SimulatesInWorld = true);
        Tell(poolables, poolable => poolable.OnSpawned(this));
        return asset;
    }

    /// <summary>Does nothing with what isn't from here, or rests already.</summary>
    public void ReturnAsset(SceneObject asset)
    {
        if (asset == null || !_instances.TryGetValue(asset, out var instance) || _pools[instance.Name].Contains(asset))
            return;

        Tell(instance.Poolables, poolable => poolable.OnWillBeReturned(this));
        Rest(instance.Name, asset);
        Tell(instance.Poolables, poolable => poolable.OnReturned(this));
    }

    /// <summary>-1 for a name without a pool.</summary>
    public int GetPoolCount(string poolAssetName) => _pools.TryGetValue(poolAssetName, out var pool) ? pool.Count : -1;

    public bool IsAssetPooled(string assetName) => _pools.ContainsKey(assetName);

    /// <summary>Forgets all objects and leaves them alive.</summary>
    public void ClearAllPooling()
    {
        _pools.Clear();
        _instances.Clear();
    }

    protected override void OnDestroyed() => ClearAllPooling();

    static void Tell(List<ISimplePoolable> poolables, Action<ISimplePoolable> happening) => OneByOne.Do(poolables, "in its pool", happening);

    void InstantiatePooledObject(string name, SceneObject template)
    {
        var asset = Instantiate(template, PoolHoldingArea);
        var poolables = asset.GetComponentsInChildren<ISimplePoolable>(true);
        _instances.Add(asset, (name, poolables));
        _pools.TryAdd(name, new Stack<SceneObject>());
        Rest(name, asset);
        Tell(poolables, poolable => poolable.OnPoolInstanceCreated(this));
    }

    void Rest(string name, SceneObject asset)
    {
        asset.SetActive(false);
        asset.Transform.SetParent(PoolHoldingArea, false);
        _pools[name].Push(asset);
    }
}
