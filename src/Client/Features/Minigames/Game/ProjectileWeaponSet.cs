using System;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>What the shots of a stage look like.</summary>
[Serializable]
public class ProjectileWeaponSet
{
    [Stored(Optional = true)] public WeaponSet? PlayerLightWeapon;
    [Stored(Optional = true)] public WeaponSet? PlayerHeavyWeapon;

    /// <summary>Each shot is one of these.</summary>
    [Stored(Optional = true)] public WeaponSet[] EnemyWeapons = [];
}
