/*
 * Sorts places by mood; the values count up from zero in this order.
 */
namespace Vantro.Orvex.Universe;

/// <summary>What a place feels like.</summary>
public enum BuildingBlockSupportTag
{
    Secure,
    Peaceful,
    Spritual,
    Hateful,
    Hostile,
    Sinister,
    Haunting,
    Graveyard,
    Alien,
    Actual,
    Fallback,
    Undefined,
}
