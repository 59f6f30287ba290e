/*
 * Hands out and takes back copies of templates, with one GameObjectPoolHolder for each id in
 * _pools and a record of each copy in _instances. SetupPool loads the template and lets Grow make
 * the first copies. GetAsset pops a resting copy through TryTake and prepares it in Spawn;
 * ReturnAsset switches it off and either rests it at once or leaves it in _returns for OnUpdate.
 * An object can be taken only while it is in its holder's PooledObjects, and its Place decides
 * whether a return counts.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>
/// Keeps objects ready that come and go often, such as the rows of lists and the effects of battles. Each template has a pool of its own with
/// an id; objects are made a few in each frame.
/// </summary>
public partial class GameObjectPool : Behaviour, IGameObjectPool, WillUnloadAllAssetBundlesListener
{
    readonly Dictionary<int, GameObjectPoolHolder> _pools = new();
    /// <summary>
    /// Holds objects in use as well as resting ones. A destroyed object stays here, and in its
    /// pool's count, until Forget removes it.
    /// </summary>
    readonly Dictionary<SceneObject, PooledInstance> _instances = new();
    /// <summary>
    /// Objects switched off but not yet moved. They can't be taken until OnUpdate has put them to
    /// rest.
    /// </summary>
    readonly Stack<(int PoolId, SceneObject Asset)> _returns = new();
    int _nextPoolId;

    /// <summary>
    /// Resting comes first and so is the value of a new record, which fits an object that goes
    /// straight into the pool.
    /// </summary>
    enum Place
    {
        Resting, HandedOut, OnItsWayBack
    }

    /// <summary>Where all pools lie in the scene.</summary>
    [Stored] public Transform PoolHoldingArea;

    static ICoroutine Routines => Hub.Coroutine;

    /// <summary>Makes a pool that outlives the scenes.</summary>
    public static GameObjectPool CreatePoolController()
    {
        var holder = new SceneObject("DynamicPool");
        holder.KeepAcrossScenes();
        var pool = holder.AddComponent<GameObjectPool>();
        // AddPool hangs the root of each pool below this, so it has to be set before the first
        // setup.
        pool.PoolHoldingArea = holder.Transform;
        return pool;
    }

    /// <summary>Gives the data the id of its pool at once. There is one pool for each template; only its first data hears that it is ready.</summary>
    public Routine? SetupPool(GameObjectPoolMetaData? poolData)
    {
        // A pool that is being cleared doesn't count as known, so the same template then gets a
        // new pool with another id.
        if (poolData != null && _pools.Values.FirstOrDefault(pool => !pool.IsClearing && pool.Data.Resource.Guid == poolData.Resource.Guid) is { } known)
        {
            poolData.PoolId = known.Data.PoolId;
            // Null means only that no new setup was started; the first one may still be loading.
            // After a failed load the setup runs again with the pool's own data, since that is
            // what the holder reads.
            return known.Data.Resource.HasFailed ? Routines.StartCoroutine(SetupPoolCoroutine(known.Data)) : null;
        }

        return Routines.StartCoroutine(SetupPoolCoroutine(poolData));
    }

    public IEnumerator SetupPoolCoroutine(GameObjectPoolMetaData? poolData)
    {
        if (poolData == null)
        {
            Debug.LogError("SetupPoolCoroutine() PoolData supplied is NULL");
            yield break;
        }

        // New data has the id -1, which finds nothing and so adds a pool. A repeated setup finds
        // the pool it made before.
        if (!_pools.TryGetValue(poolData.PoolId, out var pool))
            pool = AddPool(poolData);

        poolData.Resource.Load(null, pool.AssetBundleReference, false);
        while (poolData.Resource.IsLoading)
            yield return null;
        // The pool may have been removed during the wait. Looking for the holder itself makes sure
        // that it is still this one.
        if (!_pools.ContainsValue(pool))
            yield break;

        poolData.PoolAsset = poolData.Resource.LoadedResource as SceneObject;
        if (poolData.PoolAsset == null)
        {
            Debug.LogErrorFormat("Pooling Error: SetupPoolCoroutine() Failed to load Resource {0} (ID {1})", poolData.Resource.Guid, poolData.PoolId);
            yield break;
        }

        // Waits for the first lot, so that those who hear of Ready find objects at rest, unless
        // the capacity is 0. A repeated setup with objects made doesn't add more.
        if (pool.ObjectsSpawnedCount == 0)
            yield return Grow(pool);
        else
            yield return null;
        poolData.Ready = true;
    }

    /// <summary>Null when nothing rests. A pool that is nearly empty grows.</summary>
    public SceneObject? GetAsset(int poolId, Transform? parent, bool setActive)
    {
        if (Find(poolId, "GetAsset()") is not { } pool)
            return null;

        var instance = TryTake(pool, out var asset) ? Spawn(asset, parent, setActive) : null;
        // Looks after the taking: of 2 resting objects 1 is left, which is below the limit of 2,
        // so more are made if the capacity allows. A caller who got null has to ask again later.
        if (pool.ShouldResize)
            Grow(pool);
        return instance;
    }

    /// <summary>Makes one when nothing rests, also beyond the capacity.</summary>
    public SceneObject? GetAssetImmediate(int poolId, Transform? parent)
    {
        if (Find(poolId, "GetAssetImmediate()") is not { } pool)
            return null;

        if (!TryTake(pool, out var asset))
        {
            // Ignores mode and capacity: a pool with 10 of 10 made then has 11. Without a loaded
            // template nothing is made, the second try fails too and the caller gets null.
            InstantiatePooledObject(pool);
            TryTake(pool, out asset);
        }

        return asset != null ? Spawn(asset, parent, true) : null;
    }

    /// <param name="keepItemInPlace">Leaves the object where it is in the scene; otherwise it moves in the next frame.</param>
    public void ReturnAsset(int poolId, SceneObject? asset, bool keepItemInPlace)
    {
        if (asset == null || Find(poolId, "ReturnAsset()") is not { } pool || Find(asset, poolId, "ReturnAsset()") is not { } instance)
            return;

        // Whoever gives it back twice must not make two users share it.
        if (instance.Place != Place.HandedOut)
            return;

        // Set before anything else is called. Switching the object off can bring
        // GameObjectSelfPooler to return it once more, and that inner call then ends at the test
        // above.
        instance.Place = Place.OnItsWayBack;
        instance.Tell(component => component.OnWillBeReturned(this));
        asset.SetActive(false);
        if (keepItemInPlace)
            Rest(pool, asset, instance);
        else
            _returns.Push((poolId, asset));
    }

    /// <summary>Makes more objects, and calls back when it has.</summary>
    public bool ExpandPool(int poolId, int numExtraRequired, Action? callback)
    {
        if (!_pools.TryGetValue(poolId, out var pool) || pool.IsClearing)
            return false;
        // With a capacity of 10 and 8 made, a Fixed pool accepts 2 more and refuses 3 as a whole.
        // A Learning pool has no such limit.
        if (pool.Data.PoolMode == GameObjectPoolMetaData.Mode.Fixed && pool.Data.MaxCapacity - pool.ObjectsSpawnedCount < numExtraRequired)
            return false;

        if (pool.IsSpawning)
        {
            Debug.LogErrorFormat("Spawning already in progress - cannot spawn new elements ( {0} - {1} )", poolId, numExtraRequired);
            return false;
        }

        // The number is a minimum: Grow makes the pool's usual share when that is larger.
        Grow(pool, numExtraRequired, callback);
        return true;
    }

    public int GetPoolAvailableCount(int poolId) => _pools.TryGetValue(poolId, out var pool) ? pool.PooledObjects.Count : -1;
    public int GetPoolSpawnedCount(int poolId) => _pools.TryGetValue(poolId, out var pool) ? pool.ObjectsSpawnedCount : -1;
    /// <summary>
    /// Counts what isn't at rest, including objects on their way back. For an unknown id it gives
    /// 0, as -1 less -1, and not -1 like its neighbours.
    /// </summary>
    public int GetPoolInUseCount(int poolId) => GetPoolSpawnedCount(poolId) - GetPoolAvailableCount(poolId);
    public int GetPoolCapacity(int poolId) => _pools.TryGetValue(poolId, out var pool) ? pool.Data.MaxCapacity : -1;
    public string GetPoolAssetName(int poolId) => _pools.TryGetValue(poolId, out var pool) ? pool.Data.Resource.LoadedAssetName : "";
    /// <summary>
    /// True only for a Fixed pool; a Learning pool is never full.
    /// </summary>
    public bool IsPoolFull(int poolId) => _pools.TryGetValue(poolId, out var pool) && pool.CannotResize;
    public bool IsPoolReady(int poolId) => _pools.TryGetValue(poolId, out var pool) && pool.Data.Ready;

    protected override void OnUpdate()
    {
        // Objects that components return during OnReturned land on the same stack and are still
        // handled in this loop.
        while (_returns.TryPop(out var returned))
        {
            const string place = "SetParentAndReturnAssetToPool()";
            // Ended on the way back.
            if (returned.Asset == null)
            {
                // The count has to drop, or the pool would seem fuller than it is. A pool that is
                // gone is no error here.
                if (_pools.TryGetValue(returned.PoolId, out var home))
                    Forget(home, returned.Asset!);
                continue;
            }

            if (Find(returned.PoolId, place) is not { } pool || Find(returned.Asset, returned.PoolId, place) is not { } instance)
                continue;

            returned.Asset.Transform.SetParent(pool.PoolRootObject.Transform, false);
            Rest(pool, returned.Asset, instance);
        }

        // Comes last, so that waiting tokens can get what has just come back.
        ServeTokens();
    }

    GameObjectPoolHolder AddPool(GameObjectPoolMetaData data)
    {
        var root = new SceneObject(data.Resource.Guid);
        root.KeepAcrossScenes();
        root.Transform.SetParent(PoolHoldingArea, false);
        data.Ready = false;
        // Ids count up from 0, which leaves -1 for data without a pool.
        data.PoolId = _nextPoolId++;
        AssetBundleManager.AddWillUnloadAllAssetBundlesListener(this);
        return _pools[data.PoolId] = new GameObjectPoolHolder(data, root, AssetBundleResource.CreateTrackerObject());
    }

    GameObjectPoolHolder? Find(int poolId, string place)
    {
        if (_pools.TryGetValue(poolId, out var pool))
            return pool;

        Debug.LogErrorFormat(place + " SimplePool has no PoolID: {0}", poolId);
        return null;
    }

    PooledInstance? Find(SceneObject asset, int poolId, string place)
    {
        if (_instances.TryGetValue(asset, out var instance))
            return instance;

        Debug.LogErrorFormat(place + " SimplePool has no record of an object with instance ID {0} in PoolID: {1}", asset.InstanceId, poolId);
        return null;
    }

    /// <summary>False when nothing rests. What rested where it was used may have ended with its parent.</summary>
    bool TryTake(GameObjectPoolHolder pool, [NotNullWhen(true)] out SceneObject? asset)
    {
        // Takes the object that came to rest last, and drops destroyed ones from the count on the
        // way down.
        while (pool.PooledObjects.TryPop(out asset))
        {
            if (asset != null)
                return true;
            Forget(pool, asset!);
        }

        // Whoever destroys an object of the pool doesn't say so.
        if (pool.ObjectsSpawnedCount >= pool.Data.MaxCapacity && pool.LastLookForEnded != Clock.Frame)
        {
            // The search walks the objects of all pools, so a full pool does it once a frame at
            // most.
            pool.LastLookForEnded = Clock.Frame;
            // Forget removes entries during the walk, which a Dictionary in current .NET allows;
            // adding would break it.
            foreach (var (lost, instance) in _instances)
                if (instance.Pool == pool && lost.IsDestroyed)
                    Forget(pool, lost);
        }

        // Still false after a successful search, but the count is lower: with 10 of 10 made and 3
        // destroyed it falls to 7, ShouldResize can become true and the caller grows the pool.
        return false;
    }

    void Forget(GameObjectPoolHolder pool, SceneObject ended)
    {
        // An object can be found ended twice, by the search and again in _returns. Only the call
        // that removes the record lowers the count.
        if (_instances.Remove(ended))
            pool.ObjectsSpawnedCount--;
    }

    SceneObject Spawn(SceneObject asset, Transform? parent, bool setActive)
    {
        var instance = _instances[asset];
        instance.Place = Place.HandedOut;
        // Components hear this before the object moves and is switched on, and OnSpawned after
        // both, even if setActive is false.
        instance.Tell(component => component.OnWillBeSpawned(this));
        asset.Transform.SetParent(parent, false);
        asset.SetActive(setActive);
        instance.Tell(component => component.OnSpawned(this));
        return asset;
    }

    void Rest(GameObjectPoolHolder pool, SceneObject asset, PooledInstance instance)
    {
        instance.Place = Place.Resting;
        // Pushed before OnReturned, so a component that asks for an object there may get this very
        // one.
        pool.PooledObjects.Push(asset);
        instance.Tell(component => component.OnReturned(this));
    }

    Routine Grow(GameObjectPoolHolder pool, int numberRequired = 0, Action? callback = null)
    {
        // Keeping the routine makes IsSpawning true until it is done, which stops ShouldResize and
        // ExpandPool from starting another.
        return pool.Spawning = Routines.StartCoroutine(LoadObjects());

        IEnumerator LoadObjects()
        {
            // Beyond its capacity a Learning pool calculates a negative number: 12 made of 10
            // gives -2. The maximum turns that into 0, or into the number asked for.
            var count = Math.Max(pool.CalcObjectsToInstantiateCount(), numberRequired);
            // Tested again in each frame, since clearing may begin in between. The callback then
            // comes although fewer were made.
            while (count > 0 && pool.Data.PoolAsset != null && !pool.IsClearing)
            {
                // A count of 7 with 3 per frame gives lots of 3, 3 and 1.
                var batch = Math.Min(count, QualityManager.PoolInstatiationCountPerFrame);
                for (var i = 0; i < batch; i++)
                    InstantiatePooledObject(pool);
                count -= batch;
                yield return null;
            }

            callback?.Invoke();
        }
    }

    void InstantiatePooledObject(GameObjectPoolHolder pool)
    {
        if (pool.Data.PoolAsset == null)
            return;

        var asset = Instantiate(pool.Data.PoolAsset, pool.PoolRootObject.Transform);
        asset.SetActive(false);
        // The object is switched off already, so inactive components have to be included. The list
        // is made once; components added later hear nothing.
        var instance = new PooledInstance(pool, asset.GetComponentsInChildren<IPooledObject>(true));
        // Recorded before it can be taken, because Spawn and Serve look it up without a test.
        _instances.Add(asset, instance);
        pool.PooledObjects.Push(asset);
        pool.ObjectsSpawnedCount++;
        instance.Tell(component => component.OnInstanceCreated(this));
    }

    sealed class PooledInstance(GameObjectPoolHolder pool, List<IPooledObject> components)
    {
        public GameObjectPoolHolder Pool => pool;
        public Place Place;

        public void Tell(Action<IPooledObject> happening) => OneByOne.Do(components, "in its pool", happening);
    }
}
