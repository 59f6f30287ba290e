using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>Keeps scene objects that took long to build and aren't shown, until they are shown again or others need the place.</summary>
public class GameObjectCache(int maxObjs, GameObjectCache.StorageSizeClass cacheSizeClass, bool replaceOldestObjectWhenFull)
{
    public enum StorageSizeClass
    {
        LARGE, MEDIUM, SMALL
    }

    public enum StoragePriority
    {
        LOW, MEDIUM, HIGH, CRITICAL
    }

    const long Refused = -1;

    readonly List<CacheEntry> _objectCache = new();

    int Capacity => Math.Min(maxObjs, cacheSizeClass switch { StorageSizeClass.LARGE => 15, StorageSizeClass.MEDIUM => 35, StorageSizeClass.SMALL => 70, _ => 0 });

    /// <summary>Takes the object over: it is switched off, or destroyed when there is no place for it.</summary>
    /// <returns>The id, or -1 when the object was refused.</returns>
    public long AddGameObjectToCache(SceneObject gameObjToStore, StoragePriority priority, long requestedId)
    {
        if (gameObjToStore == null)
            return Refused;

        var replaced = _objectCache.Find(entry => entry.ID == requestedId);
        if (replaced == null && _objectCache.Count >= Capacity)
            replaced = _objectCache.Count > Capacity ? null : FindLeastNeeded(priority);

        if (replaced == null ? _objectCache.Count >= Capacity : replaced.ID == requestedId && replaced.Priority > priority)
        {
            EngineObject.Destroy(gameObjToStore);
            return Refused;
        }

        if (replaced != null)
        {
            EngineObject.Destroy(replaced.CachedGameObject);
            _objectCache.Remove(replaced);
        }

        gameObjToStore.SetActive(false);
        _objectCache.Add(new CacheEntry(requestedId, gameObjToStore, priority, DateTimeUtils.UtcNow));
        return requestedId;
    }

    /// <summary>Gives the object back, still switched off; null when it isn't there any more.</summary>
    public SceneObject? RequestGameObjectFromCache(long cacheObjectId)
    {
        var entry = _objectCache.Find(entry => entry.ID == cacheObjectId);
        RemoveGameObjectFromCache(cacheObjectId);
        return entry?.CachedGameObject;
    }

    /// <summary>Forgets the object and leaves it alive.</summary>
    public void RemoveGameObjectFromCache(long entryId) => _objectCache.RemoveAll(entry => entry.ID == entryId);

    public void ClearCache()
    {
        foreach (var entry in _objectCache)
            EngineObject.Destroy(entry.CachedGameObject);
        _objectCache.Clear();
    }

    public void DidReceiveMemoryWarning() => ClearCache();

    /// <summary>The first of a lower priority, or else the oldest if that is allowed.</summary>
    CacheEntry? FindLeastNeeded(StoragePriority priority) => _objectCache.Find(entry => entry.Priority < priority)
        ?? (replaceOldestObjectWhenFull ? _objectCache.MinBy(entry => entry.CreationTimestamp) : null);

    sealed record CacheEntry(long ID, SceneObject CachedGameObject, StoragePriority Priority, DateTime CreationTimestamp);
}
