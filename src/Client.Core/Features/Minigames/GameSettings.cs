using System;

namespace Vantro.Orvex.Minigames;

/// <summary>The rules of a stage. All times are in seconds of play.</summary>
[Serializable]
public class GameSettings
{
    [Stored] public float OneStarRequirement;

    /// <summary>Seconds; a victory before this time earns two stars.</summary>
    [Stored] public float TwoStarRequirement;

    /// <summary>Whoever wins before this time earns all three.</summary>
    [Stored] public float ThreeStarRequirement;
    [Stored] public float TimeFactor = 1;
    [Stored] public float HpFactor = 1;

    /// <summary>Seconds from one attack of the enemy to the next.</summary>
    [Stored] public float EnemyAttackTime;
    [Stored] public ShipSettings PlayerShip = new();
    [Stored] public ShipSettings EnemyShip = new();

    /// <summary>The needle turns slowly.</summary>
    [Stored] public bool EasyQte;

    /// <summary>Whether a new player who leaves the stage has won it all the same.</summary>
    [Stored] public bool SkippableStage;
    [Stored] public bool HeavyWeaponLocked;
}
