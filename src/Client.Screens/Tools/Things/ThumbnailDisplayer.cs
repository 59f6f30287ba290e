using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Tools;

/// <summary>The small picture of a hull, by its art id.</summary>
public sealed class ThumbnailDisplayer : SpriteResourceDisplayer
{
    protected override bool TryGetAssetBundleResource(long spriteId, [NotNullWhen(true)] out AssetBundleResource? resource) =>
        (resource = AssetDefinition.Find<ShipThumbnailDefinition>(spriteId)?.Resource) != null;
}
