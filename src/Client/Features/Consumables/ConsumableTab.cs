namespace Vantro.Orvex.Consumables;

/// <summary>The tabs of the screen of boosts, by whose boosts they are.</summary>
public enum ConsumableTab
{
    Player, Alliance
}
