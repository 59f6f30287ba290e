using System;
using System.Numerics;

namespace Vantro.Orvex.SubAssets;

/// <summary>Pieces that a <see cref="SubAssetSpawner"/> adds to a model and takes away together.</summary>
[Serializable]
public class SpawnGroupData
{
    /// <summary>Where the objects hang, asleep while the group isn't there.</summary>
    [Stored] public Transform group = null!;
    [Stored] public SpawnData[] WeakLinks = [];

    /// <summary>
    /// Full names of conditions. Of those that tell the section one has to be true, of the others all. Without any that tell a state the group
    /// comes at the start and stays.
    /// </summary>
    [Stored] public string[] enabledConditionNames = [];

    /// <summary>How often it has gone. Pieces that were on their way then are no longer wanted, even if it is back.</summary>
    public int Departures { get; set; }
}

/// <summary>A piece of a group.</summary>
[Serializable]
public class SpawnData
{
    [Stored] public AssetBundleResource resource = new();
    [Stored] public Vector3 localPosition;
    [Stored] public Quaternion localRotation = Quaternion.Identity;
    [Stored] public Vector3 localScale = Vector3.One;

    /// <summary>Seconds until the piece comes.</summary>
    [Stored] public float spawnDelay;

    /// <summary>Loaded at the start, so that it comes at once when its time has come.</summary>
    [Stored] public bool PreloadAsset;

    /// <summary>At least one of them has to be true; none are asked for an empty list.</summary>
    [Stored] public string[] enabledConditionNames = [nameof(LDVariantCondition), nameof(MDVariantCondition), nameof(HDVariantCondition)];
}
