namespace Vantro.Client.AssetBundles;

/// <summary>An asset, and the bundle that holds it.</summary>
public class AssetIndex(AssetRecord record, AssetBundleIndex bundle)
{
    /// <summary>The name within its bundle, which is the same in each quality.</summary>
    public string Name { get; } = record.Name;

    public int HashedGuid { get; } = record.HashedId;
    public AssetBundleIndex Bundle { get; } = bundle;
    public ushort AssetBundleID => Bundle.ID;
    public string AssetBundleFullName => Bundle.AssetBundleFullName;

    public override string ToString() => $"{AssetBundleFullName}/{Name}";
}
