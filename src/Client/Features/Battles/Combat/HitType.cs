namespace Vantro.Orvex.Combat;

public enum HitType
{
    Unknown = -1,
    Miss = 0,
    Hit = 1,

    /// <summary>The end of a ship that has lost its battle.</summary>
    FinalBlow = 2,

    /// <summary>The end of one that nobody fought.</summary>
    SelfDestruct = 3
}
