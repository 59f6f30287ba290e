using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationBattleVehicleSettings : SettingsAsset;
