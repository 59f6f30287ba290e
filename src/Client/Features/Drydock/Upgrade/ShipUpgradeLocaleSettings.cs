namespace Vantro.Orvex.ShipManagement;

/// <summary>What the upgrade of a ship says.</summary>
public class ShipUpgradeLocaleSettings : SettingsAsset
{
    [Stored] public string LevelUpRibbonMainText = "ship_banner_ability_upgraded";
    [Stored] public string TierUpRibbonMainText = "ship_banner_upgraded";

    /// <summary>Takes their number as a parameter.</summary>
    [Stored] public string OfficerSlotUnlockedRibbonSubText = "ship_banner_additional_officer_slot";

    /// <summary>Takes the tier as a parameter.</summary>
    [Stored] public string NewComponentTierRibbonSubText = "ship_banner_new_component_tier";
    [Stored] public string MaxTierRibbonSubText = "ship_banner_max_tier";
    [Stored] public string LevelWithCurrentNumber = "level_with_number";
    [Stored] public string LevelWithMaxNumber = "level_with_number_x_of_y";
    [Stored] public LocaleTextContext CurrentTierLocaleContext = Text("ship_management_tier");
    [Stored] public LocaleTextContext NextTierLocaleContext = Text("ship_management_tier");

    /// <summary>Why a ship can't go on to its next tier: the level that it needs, parts that aren't ready, that it is on its way, or that there is none.</summary>
    [Stored] public LocaleTextContext NeedsLevelContext = Text("ship_tier_needs_level");
    [Stored] public LocaleTextContext NeedsPartsContext = Text("ship_tier_needs_parts");
    [Stored] public LocaleTextContext NeedsBothContext = Text("ship_tier_needs_both");
    [Stored] public LocaleTextContext UnderWayContext = Text("ship_tier_under_way");
    [Stored] public LocaleTextContext HighestTierContext = Text("ship_banner_max_tier");

    /// <summary>Why a ship can't rise: its tier allows no more levels.</summary>
    [Stored] public LocaleTextContext HighestLevelContext = Text("ship_upgrade_part_best");

    static LocaleTextContext Text(string id) => new(id, "ship_management");
}
