using System;
using System.Numerics;

namespace Vantro.Orvex.Minigames;

/// <summary>A weapon of a duel.</summary>
[Serializable]
public class WeaponSettings
{
    public enum WeaponType
    {
        Light, Heavy
    }

    /// <summary>How well the player has stopped the needle.</summary>
    public enum AttackPrecision
    {
        Miss, Bad, Good, Perfect
    }

    [Stored] public WeaponType Type;
    [Stored] public bool StartOnCooldown;

    /// <summary>Seconds until it can shoot again.</summary>
    [Stored] public float Cooldown;
    [Stored] public float Damage;
    [Stored] public float MissMultiplier;
    [Stored] public float BadMultiplier = 0.5f;
    [Stored] public float GoodMultiplier = 1;
    [Stored] public float PerfectMultiplier = 1.5f;

    /// <summary>The least and the most factor on an enemy's hits.</summary>
    [Stored] public Vector2 RandomMultiplier = Vector2.One;
    [Stored(Optional = true)] public QTESettings? QTESettings;
    [Stored] public ProjectileSettings ProjectileSettings = new();

    public float GetDamageMultiplier(AttackPrecision attackType) => attackType switch
    {
        AttackPrecision.Miss => MissMultiplier,
        AttackPrecision.Bad => BadMultiplier,
        AttackPrecision.Good => GoodMultiplier,
        _ => PerfectMultiplier
    };

    public float GetRandomMultiplier() => RandomMultiplier.X + Chance.Source.NextSingle() * (RandomMultiplier.Y - RandomMultiplier.X);
}
