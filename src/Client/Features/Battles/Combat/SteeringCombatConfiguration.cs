#nullable disable
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Ships;

namespace Vantro.Orvex.Combat;

/// <summary>How ships of a hull fight on the map: how they fly, and what can be seen.</summary>
public class SteeringCombatConfiguration : SettingsAsset
{
    [Stored] NavigationBattleVehicleSettings _fleetBattleSettings;
    [Stored] CombatSpawnableConfig _spawnableConfig;

    public NavigationBattleVehicleSettings FleetBattleSettings => _fleetBattleSettings;
    public CombatSpawnableConfig SpawnableConfig => _spawnableConfig;
}
