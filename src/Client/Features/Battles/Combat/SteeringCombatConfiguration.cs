namespace Vantro.Orvex.Combat;

/// <summary>How ships of a hull fight on the map: how they fly, and what can be seen.</summary>
public class SteeringCombatConfiguration : SettingsAsset
{
    [Stored] NavigationBattleVehicleSettings _fleetBattleSettings = null!;
    [Stored] CombatSpawnableConfig _spawnableConfig = null!;
    [Stored(Optional = true)] ShipLocatorsDefinition? _locatorsDefinition;

    public NavigationBattleVehicleSettings FleetBattleSettings => _fleetBattleSettings;
    public CombatSpawnableConfig SpawnableConfig => _spawnableConfig;

    /// <summary>Null for what fires from its middle, and is hit there.</summary>
    public ShipLocatorsDefinition? LocatorsDefinition => _locatorsDefinition;
}
