namespace Vantro.Orvex.Leaderboards;

/// <summary>What is said about rankings. Copy a text before you fill it in: everybody shares these.</summary>
public class LeaderboardLocaleSettings : SettingsAsset
{
    /// <summary>Stands in place of a change that there wasn't.</summary>
    [Stored] public LocaleTextContext NoPositionContext = Text("leaderboards_hyphen_no_position");
    [Stored] public LocaleTextContext HeaderInfoContext = Text("leaderboards_tab_leaderboards");
    [Stored] public LocaleTextContext DescriptionInfoContext = new("shared_single_value", "shared_common");

    /// <summary>Gets the name of a list and what it counts.</summary>
    [Stored] public LocaleTextContext LeaderboardDescriptionContext = Text("leaderboards_info_description");
    [Stored] public LocaleTextContext SelectPlayerLeaderboardContext = Text("select_player_leaderboard");
    [Stored] public LocaleTextContext SelectAllianceLeaderboardContext = Text("select_alliance_leaderboard");

    // {0} in the id is the list's own.
    [Stored] public LocaleTextContext LeaderboardTitleTemplateContext = new("title_{0}", "event") { OverrideBaseIdentifier = true };
    [Stored] public LocaleTextContext LeaderboardDescriptiontemplateContext = new("desc_{0}", "event") { OverrideBaseIdentifier = true };

    static LocaleTextContext Text(string identifier) => new(identifier, "leaderboards");
}
