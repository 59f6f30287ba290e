namespace Vantro.Orvex.Shop;

/// <summary>What the button of an offer's card does.</summary>
public enum BundleButtonType
{
    None = 0, VirtualShowcase = 1, Claim = 2, VirtualPrice = 3, WatchAd = 5, OpenRefineryShowcase = 6,

    /// <summary>Opens a card that stands for several offers.</summary>
    OpenBucket = 8
}
