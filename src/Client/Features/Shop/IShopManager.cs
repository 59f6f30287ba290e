namespace Vantro.Orvex.Shop;

/// <summary>Opens what the player buys and wins.</summary>
public interface IShopManager;
