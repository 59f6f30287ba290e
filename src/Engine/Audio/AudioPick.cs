namespace Vantro.Engine;

/// <summary>The parts of a group that play.</summary>
public enum AudioPick
{
    All,
    ByChance,
    InTurn,
}
