namespace Vantro.Orvex.Navigation;

/// <summary>Why the chosen fleet can't reach or attack what the player tapped.</summary>
public enum InvalidRadialState
{
    None, Inaccessible, OutOfRange, Shielded, InBattle
}
