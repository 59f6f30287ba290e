namespace Vantro.Engine;

/// <summary>Which parts of a group play.</summary>
public enum AudioPick
{
    All,
    ByChance,
    InTurn,
}
