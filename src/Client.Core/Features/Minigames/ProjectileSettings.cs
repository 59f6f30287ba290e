using System;

namespace Vantro.Orvex.Minigames;

/// <summary>The shots of one attack.</summary>
[Serializable]
public class ProjectileSettings
{
    /// <summary>Which look of the weapon the shots have.</summary>
    [Stored] public int WeaponTier = 1;

    /// <summary>Milliseconds from one shot to the next.</summary>
    [Stored] public float DelayBetweenFiring = 200;
    [Stored] public float MaxFiringCount = 3;
}
