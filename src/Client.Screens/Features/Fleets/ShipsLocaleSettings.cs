namespace Vantro.Orvex.FleetManagement;

/// <summary>What fleets and the grades of ships are called.</summary>
public class ShipsLocaleSettings : SettingsAsset
{
    [Stored] LocaleTextContext _shipName = new("fleet_common_name_{0}", "fleet_names") { OverrideBaseIdentifier = true };

    /// <summary>The texts of the whole game.</summary>
    public static ShipsLocaleSettings Shared { get; } = Create<ShipsLocaleSettings>();

    /// <summary>{0} is the fleet's index. A copy for it.</summary>
    public LocaleTextContext ShipName => new(_shipName);
}
