using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>A file that becomes an asset.</summary>
/// <param name="Path">From the source tree's root, with forward slashes on every machine.</param>
/// <param name="Made">What it holds, if the build makes it out of the file.</param>
public sealed record ContentFile(string Id, AssetKind Kind, string Path, byte[]? Made = null);
