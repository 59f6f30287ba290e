using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationBattleVehicle : AutonomousVehicle
{
    public NavigationBattleVehicleSettings DefaultSettings => null;
}
