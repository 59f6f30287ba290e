namespace Vantro.Engine;

/// <summary>What a graphics card is up to, weakest first.</summary>
public enum GraphicsTier
{
    Tier1 = 0,
    Tier2 = 1,
    Tier3 = 2,
}
