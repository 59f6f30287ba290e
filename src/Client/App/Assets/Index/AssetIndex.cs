#nullable disable
using Vantro.Engine.Content;

namespace Vantro.Client.AssetBundles;

/// <summary>An asset, and the bundle that holds it.</summary>
public class AssetIndex(AssetRecord record)
{
    /// <summary>Within its bundle, and the same in each quality.</summary>
    public string Name { get; } = record.Name;

    public int HashedGuid { get; } = record.HashedId;
    public AssetBundleIndex Bundle { get; internal set; }
    public ushort AssetBundleID => Bundle?.ID ?? 0;
    public string AssetBundleFullName => Bundle?.AssetBundleFullName ?? "";

    public override string ToString() => $"{AssetBundleFullName}/{Name}";
}
