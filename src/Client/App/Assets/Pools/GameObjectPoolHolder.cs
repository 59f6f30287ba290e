using System;
using System.Collections.Generic;

namespace Vantro.Client.Utils;

/// <summary>The objects of one template.</summary>
sealed class GameObjectPoolHolder(GameObjectPoolMetaData data, SceneObject root, SceneObject holder)
{
    const int FewLeft = 2;

    /// <summary>Begins before it is nearly empty, and is one at a time.</summary>
    public Routine? Spawning;

    public Routine? Clearing;

    /// <summary>The frame in which the pool looked for objects that ended in use.</summary>
    public long LastLookForEnded = -1;

    public GameObjectPoolMetaData Data => data;

    /// <summary>Holds what rests.</summary>
    public SceneObject PoolRootObject => root;

    /// <summary>Holds the template as long as it exists.</summary>
    public SceneObject AssetBundleReference => holder;

    public Stack<SceneObject> PooledObjects { get; } = new(data.MaxCapacity);

    /// <summary>All that were made, but for those that are known to have ended.</summary>
    public int ObjectsSpawnedCount { get; set; }

    public bool IsSpawning => Spawning is { IsDone: false };
    public bool IsClearing => Clearing is { IsDone: false };
    public bool ShouldResize => !IsClearing && !IsSpawning && ObjectsSpawnedCount < data.MaxCapacity && PooledObjects.Count < FewLeft;
    public bool CannotResize => data.PoolMode == GameObjectPoolMetaData.Mode.Fixed && ObjectsSpawnedCount >= data.MaxCapacity;

    public int CalcObjectsToInstantiateCount()
    {
        if (ObjectsSpawnedCount == 0 && data.MaxCapacity < QualityManager.PoolInstatiationCountPerFrame)
            return data.MaxCapacity;

        var share = ObjectsSpawnedCount == 0 ? data.StartInstantiationPercentage : data.AdditionalInstantiationPercentage;
        return Math.Min(Math.Max(1, MathUtils.Round(share * data.MaxCapacity)), data.MaxCapacity - ObjectsSpawnedCount);
    }
}
