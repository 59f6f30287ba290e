using System;
using System.Numerics;

namespace Vantro.Orvex.Starbase;

/// <summary>What a producer shows from one fill of its store on, and what flies from it when that is collected.</summary>
[Serializable]
public class ResourceCollectionPersistentEffect
{
    /// <summary>The fill from which on it is shown, from 0 to 1.</summary>
    [Stored] public float TimeToSpawn;

    /// <summary>Floats around the module.</summary>
    [Stored] public AssetBundleResource ObjectToSpawnResource = new();

    /// <summary>Plays once at the module.</summary>
    [Stored] public AssetBundleResource CollectionBurstEffectObjectResource = new();

    /// <summary>Flies to the resources on the HUD.</summary>
    [Stored] public AssetBundleResource CollectionEffectObjectResource = new();
    [Stored] public int CollectionEffectInstanceCount = 1;

    // How far the ways of what flies bend.
    [Stored] public float MinCollectionEffectTangentStrength = 400;
    [Stored] public float MaxCollectionEffectTangentStrength = 1500;

    /// <summary>Where it all begins; the module itself when there is none.</summary>
    [Stored(Optional = true)] public Transform? ParentUnder;
    [Stored] public Vector3 LocalPosition;
    [Stored] public float MinScale = 1;
    [Stored] public float maxScale = 1;

    /// <summary>Whether the effect turns around the axes of the world, not around its own.</summary>
    [Stored] public bool TurnsInWorld;

    public SceneObject? ObjectToSpawn => ObjectToSpawnResource.LoadedResource as SceneObject;
    public SceneObject? CollectionBurstEffectObject => CollectionBurstEffectObjectResource.LoadedResource as SceneObject;
    public SceneObject? CollectionEffectObject => CollectionEffectObjectResource.LoadedResource as SceneObject;
}
