namespace Vantro.Orvex.Tournaments;

/// <summary>What is said about events, and where their pictures are. Copy a text before you fill it in: everybody shares these.</summary>
public class TournamentLocaleSettings : SettingsAsset
{
    /// <summary>Serves everybody without settings of their own.</summary>
    public static TournamentLocaleSettings SharedSettings { get; } = Create<TournamentLocaleSettings>();

    // An event's own texts: {0} in the id is its config id
    [Stored] public LocaleTextContext EventNameLocale = new("title_{0}", "event");
    [Stored] public LocaleTextContext EventSubtitleLocale = new("subtitle_{0}", "event");
    [Stored] public LocaleTextContext ShortDescriptionLocale = new("desc_{0}", "event");
    [Stored] public LocaleTextContext TournamentGroupTitleContext = new("{0}", "buckets");

    /// <summary>How points are earned: {0} in the id is the objective, {1} the event.</summary>
    [Stored] public string GetScoringInfoTitle = "scoring_info_title_{0}_{1}";

    /// <inheritdoc cref="GetScoringInfoTitle"/>
    [Stored] public string GetScoringInfoTable = "scoring_info_table_{0}_{1}";

    [Stored] string _textEventIcon = "Events/{0}/LargeImage";

    // When
    [Stored] public LocaleTextContext EventStartsContext = Text("tournament_starts");
    [Stored] public LocaleTextContext EventEndsContext = Text("tournament_ends");
    [Stored] public LocaleTextContext EventStartingSoon = Text("tournaments_starting_soon");
    [Stored] public LocaleTextContext TournamentEventCompletedContext = Text("tournament_event_completed");

    /// <summary>{0} in the id is who takes part, {1} how long a round lasts.</summary>
    [Stored] public LocaleTextContext TournamentsEventTypeContext = Text("tournaments_event_type_{0}_{1}");

    // How the player stands. Places and points are filled in.
    [Stored] public LocaleTextContext EventRankCapsLocale = Text("tournaments_event_rank_caps");
    [Stored] public LocaleTextContext EventScorePoints = Text("tournaments_event_points");
    [Stored] public LocaleTextContext TournamentEventNotRankedContext = Text("tournament_event_not_ranked");

    /// <summary>Gets a colour and the points.</summary>
    [Stored] public LocaleTextContext TournamentsPointsToNextRewardContext = Text("tournaments_points_to_next_reward");
    [Stored] public LocaleTextContext AllMilestoneCompletedLocale = Text("all_milestones_completed");
    [Stored] public LocaleTextContext OwnPointNeededContext = Text("tournaments_own_point_needed");
    [Stored] public LocaleTextContext EventEmptyValuecLocale = new("shared_empty_value", "shared_common");
    [Stored] public LocaleTextContext EventNotPartAlliance = new("alliances_not_part_alliance", "alliances");

    /// <summary>{0} in the id is the reason.</summary>
    [Stored] public LocaleTextContext TournamentEntryForbidden = Text("tournaments_join_forbidden_for_{0}");
    [Stored] public LocaleTextContext TournamentCompleteNotYetRankContext = Text("tournaments_not_yet_rank");
    [Stored] public LocaleTextContext TournamentCompleteEarnPointsContext = Text("tournaments_earn_points");

    // How it ended
    [Stored] public LocaleTextContext TournamentCompleteRewardsReceivedContext = Text("tournaments_rewards_received");
    [Stored] public LocaleTextContext TournamentCompleteNoRewardContext = Text("tournaments_no_reward_title");
    [Stored] public LocaleTextContext TournamentCompleteDidNotRankContext = Text("tournaments_did_not_rank");
    [Stored] public LocaleTextContext TournamentEventViewResultsContext = Text("tournament_event_view_results");

    /// <summary>Gets what the film is about.</summary>
    [Stored] public LocaleTextContext FilmQuestionContext = Filled("tournament_film_question", "tournaments", 1);

    // Cards
    [Stored] public LocaleTextContext TournamentEventJoinNowContext = Text("tournaments_event_join_now");
    [Stored] public LocaleTextContext TournamentGroupOneEventContext = Text("tournament_group_one_event");
    [Stored] public LocaleTextContext TournamentGroupEventsCountContext = Text("tournament_group_events_count");
    [Stored] public LocaleTextContext TournamentGroupEndsTodayContext = Text("tournament_group_ends_today");
    [Stored] public LocaleTextContext TournamentGroupEndsDateContext = Text("tournament_group_ends_date");
    [Stored] public LocaleTextContext TournamentGroupEventsCompleteContext = Text("tournament_group_events_complete");
    [Stored] public LocaleTextContext JoinNewEventContext = Text("join_new_event");
    [Stored] public LocaleTextContext IneligibleToJoinEventContext = Text("ineligible_join_new_event");

    // What it pays, before
    [Stored] public LocaleTextContext EventRewardTitleLocale = Text("tournaments_event_rewards_title");

    /// <summary>Gets the points that are needed.</summary>
    [Stored] public LocaleTextContext EventRewardPointsLocale = Text("tournaments_event_rewards_required_points_with_value");

    /// <summary>Gets a place, or several as <see cref="TournamentRangeValueContext"/>.</summary>
    [Stored] public LocaleTextContext TournamentRequireRankContext = Text("tournaments_require_rank");
    [Stored] public LocaleTextContext TournamentRangeValueContext = new("shared_range", "shared_common");
    [Stored] public LocaleTextContext TournamentDetailedRewardPopupButtonContext = new("shared_ok_caps", "shared_common");
    [Stored] public LocaleTextContext TournamentMilestoneRewardFooter = Text("milestone_reward_footer");

    // What it pays, while it is claimed
    [Stored] public LocaleTextContext EventCollectLocale = Text("tournaments_collect_caps");
    [Stored] public LocaleTextContext EventCompletedTitleLocale = Text("tournaments_event_complete_title");
    [Stored] public LocaleTextContext AchievementCompletedTitleLocale = Text("tournaments_achievement_complete_title");

    /// <summary>Gets the player's place and the event's name, as do the next two.</summary>
    [Stored] public LocaleTextContext TournamentRewardPopupMessageContext = Text("tournaments_reward_popup_messsage");
    [Stored] public LocaleTextContext TournamentMilestoneCompleteContext = Text("tournaments_milestone_completed");
    [Stored] public LocaleTextContext AchievementMilestoneCompleteContext = Text("achievements_milestone_completed");
    [Stored] public LocaleTextContext DailyMilestoneRewardTitleLocale = Text("milestone_reward_description");

    /// <summary>Gets how many prizes there are.</summary>
    [Stored] public LocaleTextContext DailyMilestoneRewardDescriptionLocale = Text("milestone_rewards_count");
    [Stored] public LocaleTextContext DailyMilestoneSingleDescriptionLocale = Text("milestone_reward_single");
    [Stored] public LocaleTextContext TreasuryMilestoneRewardTitleLocale = Text("treasury_reward_title");

    // Beside the map and the station
    [Stored] public LocaleTextContext HudMixedEventLocale = Text("tournaments_mixed_events_with_timer");
    [Stored] public LocaleTextContext HudAllianceEventsLocale = Text("tournaments_alliance_events_with_timer");
    [Stored] public LocaleTextContext HudServerEventsLocale = Text("tournaments_server_events_with_timer");

    // Seasons
    [Stored] public LocaleTextContext SharedMilestoneProgressTextContext = Filled("shared_x_of_y", "shared_common", 2);

    /// <summary>Says besides which of the steps it is.</summary>
    [Stored] public LocaleTextContext BattlePassMilestoneProgressTextContext = Filled("battle_pass_milestone_progress", "tournaments", 3);
    [Stored] public LocaleTextContext BattlePassHowToEarnPointsTextContext = Text("battle_pass_how_to_earn_points");
    [Stored] public LocaleTextContext BattlePassPointsToMilestoneTextContext = Filled("battle_pass_points_to_milestone", "tournaments", 1);
    [Stored] LocaleTextContext[] _battlePassTypeTitleTextContexts = [Text("battle_pass_title"), Text("battle_pass_title_territories")];
    [Stored] LocaleTextContext[] _battlePassTypeUnlockResourceTooltipTextContexts = [Text("battle_pass_unlock"), Text("battle_pass_unlock")];

    public string GetEventIcon(string eventType) => string.Format(_textEventIcon, eventType);

    /// <summary>Null for a type that nobody knows.</summary>
    public LocaleTextContext? GetBattlePassTypeTitleTextContext(BattlePassType type) => Of(_battlePassTypeTitleTextContexts, type);

    /// <inheritdoc cref="GetBattlePassTypeTitleTextContext"/>
    public LocaleTextContext? GetBattlePassTypeUnlockResourceTooltipTextContext(BattlePassType type) => Of(_battlePassTypeUnlockResourceTooltipTextContexts, type);

    static LocaleTextContext? Of(LocaleTextContext[] texts, BattlePassType type) => (int)type >= 0 && (int)type < texts.Length ? texts[(int)type] : null;

    static LocaleTextContext Text(string identifier) => new(identifier, "tournaments");

    static LocaleTextContext Filled(string identifier, string category, int parameters) =>
        new(identifier, category, new object[parameters]) { ForceLocalizeParams = true, OverrideBaseIdentifier = true };
}
