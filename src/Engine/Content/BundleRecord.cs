using System.Collections.Generic;

namespace Vantro.Engine.Content;

/// <summary>One bundle in one quality.</summary>
/// <param name="Name">Without the variant.</param>
/// <param name="Variant">"ld", "md", "hd", or empty for a bundle that has no variants.</param>
/// <param name="Id">0 stands for "in no bundle".</param>
/// <param name="Order">Its turn when everything is downloaded.</param>
/// <param name="Dependencies">Complete: those of a dependency are in it too.</param>
/// <param name="OtherVariants">The same bundle's other qualities.</param>
/// <param name="Hash">Changes with the content; never 0.</param>
public sealed record BundleRecord(
    string Name, string Variant, ushort Id, ushort Order, IReadOnlyList<ushort> Dependencies, IReadOnlyList<ushort> OtherVariants, int Hash, long FileSize,
    IReadOnlyList<AssetRecord> Assets)
{
    /// <summary>The name of the bundle's file.</summary>
    public string FullName => Variant.Length == 0 ? Name : $"{Name}.{Variant}";
}

/// <param name="Name">Within the bundle.</param>
/// <param name="HashedId">The <see cref="NameHash"/> of the asset's id.</param>
public sealed record AssetRecord(string Name, int HashedId);
