namespace Vantro.Client.AssetLookup;

/// <summary>Holds a routine until assets can be found by the keys of the game's data.</summary>
public class WaitForAssetLookup : IWait
{
    public bool KeepWaiting => !AssetBundleManager.Initialized || !AssetLookupManager.Initialized;
}
