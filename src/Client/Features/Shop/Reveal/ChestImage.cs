namespace Vantro.Orvex.Shop;

/// <summary>The picture of a crate, lit in the colour of how rare it is. A card leaves out what it has no room for.</summary>
public class ChestImage : Behaviour
{
    [Stored] ImageSelector _chestImage;
    [Stored(Optional = true)] ImageSelector? _chestTexture;
    [Stored(Optional = true)] ImageSelector? _chestGlow;
    [Stored(Optional = true)] ColourSelector? _rarityColor;

    public void SetImage(string imageID, RarityState rarity)
    {
        foreach (var image in new[] { _chestImage, _chestTexture, _chestGlow })
        {
            if (image != null)
                image.SetIdentifierParams(imageID);
        }

        if (_rarityColor != null)
            _rarityColor.SetIdentifierParams(rarity.Key);
    }
}
