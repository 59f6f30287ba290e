using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>A file that becomes an asset.</summary>
/// <param name="Path">From the source tree's root, with forward slashes on every machine.</param>
/// <param name="Made">What it holds, if the build makes it out of the file.</param>
/// <param name="Scale">A drawing is painted in so many times the size that it names.</param>
public sealed record ContentFile(string Id, AssetKind Kind, string Path, byte[]? Made = null, int Scale = 1);
