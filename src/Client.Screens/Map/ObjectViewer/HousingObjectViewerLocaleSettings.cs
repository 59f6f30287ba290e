namespace Vantro.Orvex.ObjectViewer;

/// <summary>The words of the panel of a planet that takes stations.</summary>
public class HousingObjectViewerLocaleSettings : SettingsAsset
{
    [Stored] public LocaleTextContext MoveStationButtonLocaleContext = Map("move_station");

    /// <summary>Names a star by its id.</summary>
    [Stored] public LocaleTextContext PlanetNameLocaleContext = new("title_{0}", "entity");

    /// <summary>{0} of {1} places are free.</summary>
    [Stored] public LocaleTextContext AvailableSlotsContext = Map("housing_slots");
    [Stored] public LocaleTextContext FullSlotsContext = Map("housing_full");
    [Stored] public LocaleTextContext HomePlanetContext = Map("housing_home");
    [Stored] public LocaleTextContext LowLevelLockedTitleContext = Map("housing_level_title");

    /// <summary>{0}: a level.</summary>
    [Stored] public LocaleTextContext LowLevelLockedDetailsContext = Map("housing_level");
    [Stored] public LocaleTextContext RelocateTimerLockedTitleContext = Map("housing_wait_title");

    /// <summary>{0}: a time.</summary>
    [Stored] public LocaleTextContext RelocateTimerLockedDetailsContext = Map("housing_wait");

    static LocaleTextContext Map(string identifier) => new(identifier, "navigation");
}
