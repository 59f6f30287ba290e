using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Ships;

namespace Vantro.Orvex.Combat;

[NotBuilt]
public class SteeringCombatConfiguration : SettingsAsset
{
    public NavigationBattleVehicleSettings FleetBattleSettings => null;
    public CombatSpawnableConfig SpawnableConfig => null;
    public ShipLocatorsDefinition LocatorsDefinition => null;
}
