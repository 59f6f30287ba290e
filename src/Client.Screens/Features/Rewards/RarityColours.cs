namespace Vantro.Orvex.SharedFeatures;

/// <summary>The colours in which texts name rare things.</summary>
public static class RarityColours
{
    /// <summary>Writes the colour as a tag takes it, without its number sign: FF0000FF.</summary>
    public static string HexOf(RarityState rarity) =>
        (ColourDatabase.GetPlatformAsset($"rarity/{rarity.Key}", out var colour) ? colour : Engine.Color.White).ToString()[1..];
}
