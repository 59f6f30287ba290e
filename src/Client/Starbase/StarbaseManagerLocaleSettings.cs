namespace Vantro.Orvex.Starbase;

/// <summary>What the station says before some upgrades, at some levels of the player, and when the hangar is full.</summary>
public class StarbaseManagerLocaleSettings : SettingsAsset
{
    [Stored] MessageBoxContext _shipPvpLevelUnlock = null!;
    [Stored] MessageBoxContext _miningPvpLevelUnlock = null!;
    [Stored] MessageBoxContext _stationPvpLevelUnlock = null!;
    [Stored] MessageBoxContext _shipPvpLevelReached = null!;
    [Stored] MessageBoxContext _miningPvpLevelReached = null!;
    [Stored] MessageBoxContext _armadaBuildingUnlock = null!;
    [Stored] MessageBoxContext _hangarFullContext = null!;

    public MessageBoxContext ShipPVPLevelUnlock => _shipPvpLevelUnlock;
    public MessageBoxContext MiningPVPLevelUnlock => _miningPvpLevelUnlock;
    public MessageBoxContext StationPVPLevelUnlock => _stationPvpLevelUnlock;
    public MessageBoxContext ShipPVPLevelReached => _shipPvpLevelReached;
    public MessageBoxContext MiningPVPLevelReached => _miningPvpLevelReached;
    public MessageBoxContext ArmadaBuildingUnlock => _armadaBuildingUnlock;
    public MessageBoxContext HangarFullContext => _hangarFullContext;
}
