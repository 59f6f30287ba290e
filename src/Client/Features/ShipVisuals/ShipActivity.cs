using System;

namespace Vantro.Orvex.Ships;

/// <summary>What can be seen that a ship does.</summary>
[Flags]
public enum ShipActivity
{
    None = 0,

    /// <summary>The engines are off.</summary>
    Docked = 1,
    Moving = 2,
    Warping = 4,

    /// <summary>The ship leaps instead of warping.</summary>
    InstantWarping = 8,
    Mining = 16,
    Cloaking = 32,
    Defeated = 64,

    /// <summary>The ship is hidden, also while it does what shows no cloak.</summary>
    Cloaked = 128
}
