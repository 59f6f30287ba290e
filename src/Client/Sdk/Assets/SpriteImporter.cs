using System;
using System.Numerics;

namespace Halvane;

/// <summary>Reads PNG and JPEG pictures.</summary>
public class SpriteImporter(Vector2 pivot, float pixelsPerUnit) : IAssetImporter<Sprite>
{
    public Sprite? ImportAsset(byte[] assetData)
    {
        try
        {
            var picture = AssetLibrary.PictureReader?.Invoke(assetData);
            return picture == null ? null : new Sprite(picture, new Rect(0, 0, picture.Width, picture.Height), pivot, pixelsPerUnit);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            ZRLogger.LogWarning("[Assets] A picture can't be read: " + e.Message);
            return null;
        }
    }
}
