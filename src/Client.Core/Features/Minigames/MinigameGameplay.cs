/*
 * Copies a stage's settings into get-only objects that can be read without handling the settings
 * themselves. Constructing a MinigameGameplay builds the whole tree at once through property
 * initializers: both ships, then each ship's aim targets and weapons, then each weapon's
 * projectile. Numbers are taken at that moment, so a later change to the settings doesn't show
 * here until EventModel.BuildMinigameStage makes a new object.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexPlatform.Models;

/// <summary>How a stage is played, for whoever only wants to tell of it.</summary>
public sealed class MinigameGameplay(GameSettings settings)
{
    public float TimeFactor { get; } = settings.TimeFactor;
    public float HpFactor { get; } = settings.HpFactor;
    public float EnemyAttackTime { get; } = settings.EnemyAttackTime;
    public float OneStarRequirement { get; } = settings.OneStarRequirement;
    public float TwoStarRequirement { get; } = settings.TwoStarRequirement;
    public float ThreeStarRequirement { get; } = settings.ThreeStarRequirement;
    /// <summary>
    /// Both ships must be set, since the MinigameShip constructor reads its settings at once and
    /// would throw on null.
    /// </summary>
    public MinigameShip PlayerShipConfig { get; } = new(settings.PlayerShip);
    public MinigameShip EnemyShipConfig { get; } = new(settings.EnemyShip);
}

public sealed class MinigameShip(ShipSettings settings)
{
    public ShipSettings.ShipType ShipType { get; } = settings.Type;
    public int Guid { get; } = settings.Guid;
    public string ShipIcon { get; } = settings.ShipIcon;
    public Vector3 Position { get; } = settings.Position;
    public Vector3 Rotation { get; } = settings.Rotation;
    public Vector3 Scale { get; } = settings.Scale;
    public float HullHp { get; } = settings.HullHp;
    public float ShieldHp { get; } = settings.ShieldHp;
    /// <summary>
    /// A null list becomes an empty one, so readers need no null check. The target's place on the
    /// hull is not carried over.
    /// </summary>
    public IReadOnlyList<AimTarget> AimTargets { get; } = [.. (settings.AimTargets ?? []).Select(static target => new AimTarget(target.Id, target.Hp, target.Defense))];
    public bool UsesSameQTE { get; } = settings.UsesSameQTE;
    /// <summary>
    /// Keeps the order of the settings, so the first entry matches what ShipSettings.GetFirstWeapon
    /// returns.
    /// </summary>
    public IReadOnlyList<MinigameWeapon> Weapons { get; } = [.. (settings.Weapons ?? []).Select(static weapon => new MinigameWeapon(weapon))];
}

public sealed record AimTarget(int Id, float Hp, float Defense);

public sealed class MinigameWeapon(WeaponSettings settings)
{
    public float Cooldown { get; } = settings.Cooldown;
    public bool StartOnCooldown { get; } = settings.StartOnCooldown;
    public float Damage { get; } = settings.Damage;
    public float MissMultiplier { get; } = settings.MissMultiplier;
    public float BadMultiplier { get; } = settings.BadMultiplier;
    public float GoodMultiplier { get; } = settings.GoodMultiplier;
    public float PerfectMultiplier { get; } = settings.PerfectMultiplier;
    public Vector2 RandomMultiplier { get; } = settings.RandomMultiplier;
    /// <summary>
    /// Unlike the numbers around it, this is the settings' own object, so changes to it show on
    /// both sides. Null when the weapon has no dial.
    /// </summary>
    public QTESettings? QuickTimeEventSettings { get; } = settings.QTESettings;
    public MinigameProjectile ProjectileConfig { get; } = new(settings.ProjectileSettings);
}

public sealed class MinigameProjectile(ProjectileSettings settings)
{
    public int WeaponTier { get; } = settings.WeaponTier;
    public float DelayBetweenFiring { get; } = settings.DelayBetweenFiring;
    public float MaxFiringCount { get; } = settings.MaxFiringCount;
}
