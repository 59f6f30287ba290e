using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What a fleet is in a battle: something with weapons that can be aimed at. Whoever fights moves it in the meantime.</summary>
public partial class NavigationFleetEntity
{
    const float DefaultAccuracy = 0;

    /// <summary>What shots have to reach.</summary>
    const float ShipRadius = 16;

    /// <summary>Two that circle each other come no nearer.</summary>
    const float ClosestApproach = 22;

    /// <summary>How many times as high its name stands in a battle: above the shield, which flares under each hit.</summary>
    const float LabelRise = 2.4f;

    /// <summary>The same for a giant, which is as high as its shield.</summary>
    const float GiantLabelRise = 1.5f;

    /// <summary>From the middle of a waiting giant to its name, which leaves out the ring around it.</summary>
    const float GiantEdge = 5.4f;

    /// <summary>From the middle of a hull to its shield, with the bow ahead.</summary>
    static readonly Vector3 ShieldSize = new(2.3f, 1.6f, 3.3f);

    public enum SteeringState
    {
        /// <summary>The movement system moves the fleet.</summary>
        ORVEXSteering = 0,

        /// <summary>A battle does.</summary>
        VehicleSteer = 1,

        /// <summary>The battle is over, and the movement system brings the fleet back.</summary>
        SnapToServer = 2
    }

    [Stored(Optional = true)] public Material? DebugDrawMaterial;
    [Stored(Optional = true), AllowNull] public NavigationBattleVehicle NavigationBattleVehicle;

    public SteeringState FleetEntitySteeringState
    {
        get;
        set
        {
            field = value;
            PlaceLabel();
        }
    }

    /// <summary>Seconds in which a fleet that comes out of a battle is still steered.</summary>
    public float RecoverAfterSnappingCounter { get; set; }

    SteeringCombatConfiguration? _entityCombatConfig;
    StateMachineManager? _combatMovementStateMachineManager;
    StateMachineManager? _combatWeaponsStateMachineManager;
    float _shotsAccuracy = DefaultAccuracy;
    bool _hasLostBattle;

    public bool HasLostBattle => _hasLostBattle;

    /// <summary>The configuration of its hull; null when the game has none.</summary>
    public SteeringCombatConfiguration? EntityCombatConfig
    {
        get
        {
            if (_entityCombatConfig == null && Data?.Hull?.IdRefs is { } refs &&
                AssetDefinition.Find<ShipDefinition>(refs.ArtId) is { } ship && ship != null)
                _entityCombatConfig = ship.CombatConfiguration;
            return _entityCombatConfig;
        }
    }

    CombatSpawnableConfig? SpawnableConfig => EntityCombatConfig != null ? EntityCombatConfig.SpawnableConfig : null;

    /// <summary>The weapons that the player chose for their looks come first.</summary>
    public IReadOnlyList<WeaponSet>? FleetWeapons =>
        Data != null && MapView.ProjectileCosmetics.OrNull() is { } cosmetics && cosmetics.TryGetCosmeticWeaponSetForFleetId(Data, out var chosen) ? chosen : SpawnableConfig.OrNull()?.Weapons;

    public IReadOnlyList<WeaponSet>? FleetStrikeWeapons
    {
        get
        {
            if (SpawnableConfig.OrNull()?.StrikeWeapons is { Count: > 0 } weapons)
                return weapons;

            Debug.LogError("NavigationFleetEntity::Attempted to get FleetStrikeWeapons but none set. Using FleetWeapons instead.");
            return FleetWeapons;
        }
    }

    public ShipLocatorsDefinition? LocatorsDefinition => EntityCombatConfig != null && SpawnableConfig != null ? EntityCombatConfig.LocatorsDefinition : null;

    public NavigationBattleVehicleSettings? NavBattleSettings => EntityCombatConfig is { FleetBattleSettings: { } settings } ? settings
        : NavigationBattleVehicle != null ? NavigationBattleVehicle.DefaultSettings : null;

    public bool IsArmadaAttackable => Data is { IsArmadaAttackable: true };

    /// <summary>What it does, for developers.</summary>
    public string CombatSteeringState => _combatMovementStateMachineManager?.State?.Name ?? "NULL";

    /// <inheritdoc cref="CombatSteeringState"/>
    public string CombatWeaponsState => _combatWeaponsStateMachineManager?.State?.Name ?? "NULL";

    /// <summary>The share of its shots that hit. One that has lost its battle hits with all of them.</summary>
    public float ShotsAccuracy
    {
        get
        {
            if (Data?.DeployedFleet is { } fleet)
            {
                _hasLostBattle = fleet.ClientBattleWon == false;
                if (_hasLostBattle)
                    _shotsAccuracy = 1;
            }

            return _shotsAccuracy;
        }
    }

    public bool IsStaticPosition => false;
    public float Radius => NavigationBattleVehicle != null ? NavigationBattleVehicle.Radius : 0;
    public Vector3 Forward => Body.Forward;
    public bool IsAlive => NavigationBattleVehicle != null;
    public Vector3 Position => Has(Body) ? Body.Position : Vector3.Zero;
    public Quaternion Rotation => Has(Body) ? Body.Rotation : Quaternion.Identity;

    Transform Body => NavigationBattleVehicle != null ? NavigationBattleVehicle.Transform : Transform;

    /// <summary>Where a shot leaves the ship. Its guns take turns.</summary>
    public Vector3 FindGun(WeaponType weapon, int shot) =>
        PlaceOf(weapon == WeaponType.Lancor ? LocatorsDefinition.OrNull()?.EnergyWeaponSlots : LocatorsDefinition.OrNull()?.ProjectileWeaponSlots, shot);

    /// <summary>Where on its hull a shot strikes the ship.</summary>
    public Vector3 FindHit(int shot) => PlaceOf(LocatorsDefinition.OrNull()?.GetHitSlots, shot);

    /// <summary>Where its shield, which lies close around the hull, stops what comes from there.</summary>
    public Vector3 FindShield(Vector3 from)
    {
        var hull = _meshSelector.FleetRotationTransform;
        var way = hull.InversePoint(from);
        return way == Vector3.Zero ? from : hull.Point(way / (way / ShieldSize).Length());
    }

    public Vector3 PredictFuturePosition(float predictionTime) =>
        NavigationBattleVehicle != null ? NavigationBattleVehicle.PredictFuturePosition(predictionTime) : Position;

    Vector3 PlaceOf(ShipLocatorsDefinition.AnchorPoint[]? slots, int shot) =>
        slots is { Length: > 0 } ? _meshSelector.FleetRotationTransform.Point(slots[shot % slots.Length].Position) : Position;

    static bool Has(Transform body)
    {
        if (body != null)
            return true;

        HalvanePlatform.LeaveErrorReportingBreadcrumb("NavigationFleetEntity has a null transform");
        return false;
    }

    void CheckForLostBattle()
    {
        if (_hasLostBattle)
            return;

        if (Data.DeployedFleet?.ClientBattleWon is { } won)
            _hasLostBattle = !won;
        else if (Data is { FleetType: DeployedFleetType.Marauder, IsBattlingWaveDefense: true } && GameWorldManager.Instance.IsWaveDefenseSystem(Data.Address))
            // Hostiles lose unless they have brought down what the players defend.
            _hasLostBattle = !WaveDefenseManager.Instance.IsCentralEntityLost;
    }
}
