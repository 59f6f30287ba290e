namespace Vantro.Orvex.Consumables;

/// <summary>Whose boosts.</summary>
public enum ConsumableTab
{
    Player, Alliance
}
