namespace Vantro.Orvex.OfficerAssignment;

/// <summary>What the player is told and asked while putting a crew together.</summary>
public class OfficerAssignmentLocaleSettings : SettingsAsset
{
    [Stored] public MessageBoxContext AssignedAsCrewWarning = null!;
    [Stored] public MessageBoxContext AssignedAsBridgeCrewWarning = null!;
    [Stored] public MessageBoxContext AssignedAsCaptainWarning = null!;
    [Stored] public MessageBoxContext AssignOfficerInSpace = null!;
    [Stored] public MessageBoxContext AssignOfficerOnDamagedShip = null!;
    [Stored] public MessageBoxContext AssignToLockedTile = null!;
    [Stored] public MessageBoxContext ConfirmEmptyCrew = null!;
    [Stored] public MessageBoxContext DiscardChangesContext = null!;
    [Stored] public MessageBoxContext OfficerAssignedToAwayTeam = null!;

    /// <summary>What a friend on the bridge adds to the captain's manoeuvre: a share, or a number.</summary>
    [Stored] public LocaleTextContext PercentageTextContext = new("shared_plus_percentage_value", "shared_common");
    [Stored] public LocaleTextContext PlusTextContext = new("shared_plus_no_parentheses", "shared_common");

    /// <summary>Stands on the button while somebody is chosen for whom a seat is free.</summary>
    [Stored] public LocaleTextContext GiveSeatContext = new("give_seat", "crews");
    [Stored] LocaleTextContext _officerNameLocaleIdentifier = new("officer_name_{0}", "officer_names");
    [Stored] LocaleTextContext _shipNameLocaleIdentifier = new("fleet_common_name_{0}_long", "fleet_names");

    /// <summary>What a friend who goes so well with the captain adds to the manoeuvre.</summary>
    public LocaleTextContext GainOf(SynergyBuffData maneuver, SynergyLevel level)
    {
        var isChance = maneuver.RankedType == BuffRankedValueType.Chance;
        var gain = isChance ? maneuver.GetChanceAtSynergy(level) : maneuver.GetValueAtSynergy(level);
        return isChance || maneuver.ShowPercentage
            ? new LocaleTextContext(PercentageTextContext) { TextParameters = [gain * 100] }
            : new LocaleTextContext(PlusTextContext) { TextParameters = [gain] };
    }

    public LocaleTextContext NameOf(Officer officer) => new(_officerNameLocaleIdentifier) { IdentifierParameters = [officer.Spec.IdRefs.LocaId] };
    public LocaleTextContext NameOf(FleetPlayerData fleet) => new(_shipNameLocaleIdentifier) { IdentifierParameters = [fleet.Index] };
}
