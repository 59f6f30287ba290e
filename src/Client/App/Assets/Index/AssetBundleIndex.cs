using System;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>A bundle in one quality: what the content build says of it, and how far it is loaded.</summary>
public class AssetBundleIndex
{
    readonly BundleRecord _record;
    int _refCount;
    bool _didRefCountEverGoUp;

    public AssetBundleIndex(BundleRecord record)
    {
        // Names become addresses and paths.
        if (record.FullName.Contains('\\') || record.FullName.Split('/').Any(part => part is "" or "." or ".."))
            throw new InvalidDataException($"'{record.FullName}' is no name of a bundle.");

        _record = record;
        Variant = record.Variant;
        Assets = record.Assets.Select(asset => new AssetIndex(asset, this)).ToArray();
        TakeIDs(record);
    }

    public string Name => _record.Name;
    public AssetBundleVariants Variant { get; }
    public string AssetBundleFullName => _record.FullName;
    public ushort ID { get; private set; }
    public ushort Order => _record.Order;

    /// <summary>All that it needs; those bundles' own needs are among them.</summary>
    public ushort[] DependencyIDs { get; private set; } = [];

    /// <summary>The bundle's ids in the other qualities.</summary>
    public ushort[] VariantIDs { get; private set; } = [];

    /// <summary>The version of the content.</summary>
    public int Hash => _record.Hash;

    public long FileSize => _record.FileSize;
    public AssetIndex[] Assets { get; }

    /// <summary>Comes with the game instead of from the server.</summary>
    public bool PreBundled { get; set; }

    /// <summary>Was asked for before the server's index was there.</summary>
    public bool BootStrapLoad { get; set; }

    public ResourceLoadPriority LoadPriority { get; set; } = ResourceLoadPriority.Normal;

    /// <summary>Waits for its turn or is on its way.</summary>
    public bool Loading { get; set; }

    /// <summary>Is fetched anew each time.</summary>
    public bool Force { get; set; }

    /// <summary>Is kept on the disk and not opened.</summary>
    public bool DownloadOnly { get; set; }

    public bool IsCached { get; set; }
    public bool BundleDownloaded { get; set; }
    public bool HasFailedLoad { get; set; }
    public int LoadRetryCount { get; set; }
    public float LoadProgress { get; set; }
    public AssetBundle? AssetBundle { get; private set; }
    [MemberNotNullWhen(true, nameof(AssetBundle))]
    public bool LoadedInMemory => AssetBundle != null;
    public int ReferencedCount => _refCount;

    /// <summary>Somebody held it, and nobody does any more.</summary>
    public bool SafeToUnload => _refCount <= 0 && _didRefCountEverGoUp;

    public void IncrementReferenceCount()
    {
        _didRefCountEverGoUp = true;
        _refCount++;
    }

    public void DecrementReferenceCount() => _refCount = Math.Max(_refCount - 1, 0);

    public void SetLoadedAssetBundle(AssetBundle loadedAssetBundle)
    {
        AssetBundle = loadedAssetBundle;
        BundleDownloaded = true;
        Loading = false;
    }

    /// <param name="unloadAssets">Ends all that was made of it, wherever it is in use.</param>
    public void ReleaseAssetBundle(bool unloadAssets)
    {
        Loading = false;
        if (LoadedInMemory)
            AssetBundle.Unload(unloadAssets);
        AssetBundle = null;
        BootStrapLoad = false;
        ResetRefCount();
    }

    public void ResetRefCount()
    {
        _refCount = 0;
        _didRefCountEverGoUp = false;
    }

    /// <summary>Takes the place that the server's index has for the same bundle, until <see cref="RestoreIDs"/>.</summary>
    public void RemapIDs(AssetBundleIndex remapIndex) => TakeIDs(remapIndex._record);

    public void RestoreIDs() => TakeIDs(_record);

    public override string ToString() => AssetBundleFullName;

    void TakeIDs(BundleRecord record)
    {
        ID = record.Id;
        DependencyIDs = record.Dependencies.ToArray();
        VariantIDs = record.OtherVariants.ToArray();
    }
}
