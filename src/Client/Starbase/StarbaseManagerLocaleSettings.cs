#nullable disable
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Starbase;

/// <summary>What the station says before some upgrades, and when the hangar is full.</summary>
public class StarbaseManagerLocaleSettings : SettingsAsset
{
    [Stored] MessageBoxContext _shipPvpLevelUnlock;
    [Stored] MessageBoxContext _miningPvpLevelUnlock;
    [Stored] MessageBoxContext _stationPvpLevelUnlock;
    [Stored(Optional = true)] MessageBoxContext _armadaBuildingUnlock;
    [Stored] MessageBoxContext _hangarFullContext;

    public MessageBoxContext ShipPVPLevelUnlock => _shipPvpLevelUnlock;
    public MessageBoxContext MiningPVPLevelUnlock => _miningPvpLevelUnlock;
    public MessageBoxContext StationPVPLevelUnlock => _stationPvpLevelUnlock;
    public MessageBoxContext ArmadaBuildingUnlock => _armadaBuildingUnlock;
    public MessageBoxContext HangarFullContext => _hangarFullContext;
}
