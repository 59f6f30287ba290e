namespace Vantro.Orvex.HUD;

/// <summary>How long news stay, and their texts and icons, by the feature that they are about.</summary>
public class ToastLocaleSettings : SettingsAsset
{
    [Stored] float _toastTimeout = 4;
    [Stored] float _toastTimeoutLong = 10;
    [Stored] public string DefaultIconId = "toast_news";

    // Jobs
    [Stored] public LocaleTextContext ModuleCompleteContext = Text("toast_module_complete");
    [Stored] public LocaleTextContext ModuleNameContext = new("starbase_module_{0}_name", "starbase_modules");
    [Stored] public string ModuleCompleteIconId = "toast_build";
    [Stored] public LocaleTextContext ShipConstructionCompleteContext = Text("toast_ship_complete");
    [Stored] public string ShipConstructionCompleteIconId = "toast_ship";
    [Stored] public LocaleTextContext ShipTierUpCompleteContext = Text("toast_ship_promoted");
    [Stored] public string TierUpCompleteIconId = "toast_upgrade";
    [Stored] public LocaleTextContext ResearchCompleteContext = Text("toast_research_complete");
    [Stored] public LocaleTextContext ResearchNameContext = new("research_project_name_{0}", "research");
    [Stored] public string ResearchCompleteIconId = "toast_research";
    [Stored] public LocaleTextContext FleetRepairCompleteContext = Text("toast_repair_complete");
    [Stored] public string FleetRepairCompleteIconId = "toast_ship";
    [Stored] public LocaleTextContext AwayAssignmentCompleteContext = Text("toast_away_team_back");

    // The player
    [Stored] public LocaleTextContext LevelReachedContext = Text("toast_level_reached");
    [Stored] public string LevelReachedIconId = "toast_upgrade";

    // Things
    [Stored] public LocaleTextContext NewBlueprintUnlockedContext = Text("toast_blueprint_complete");
    [Stored] public string NewBlueprintUnlockedIconId = "toast_ship";
    [Stored] public LocaleTextContext HullNameContext = new("ship_name_{0}", "ships");
    [Stored] public LocaleTextContext ConsumableExpiredTextContext = new("toast_consumable_expired", "consumables");
    [Stored] public LocaleTextContext AllianceConsumableActivatedTextContext = new("toast_alliance_consumable_activated", "consumables");
    [Stored] public LocaleTextContext AutoReplaceableConsumableActivatedTextContext = new("toast_auto_replaceable_consumable_activated", "consumables");

    [Stored] public LocaleTextContext DailyChestReadyToastContext = Text("toast_crate_ready");
    [Stored] public LocaleTextContext DailyChestReadyNotificationContext = Text("toast_crate_ready_outside");
    [Stored] public string ChestIconIdentifier = "toast_crate";

    // Fleets and the station
    [Stored] public LocaleTextContext FleetNameContext = new("fleet_common_name_{0}_long", "fleet_names");
    [Stored] public LocaleTextContext MiningDepletedLocaleContext = Text("toast_mine_empty");
    [Stored] public string MiningDepletedIconId = "toast_mining";
    [Stored] public LocaleTextContext DestroyedByHazard = Text("toast_lost_to_hazard");
    [Stored] public string DestroyedByHazardIconId = "toast_hazard";

    /// <summary>{0} is the reason.</summary>
    [Stored] public LocaleTextContext TargetLost = Text("toast_target_lost_{0}");
    [Stored] public string TargetLostIconId = "toast_battle";
    [Stored] public LocaleTextContext PeaceShieldActivatedContext = Text("toast_shield_activated");
    [Stored] public string StationBattleIconId = "toast_station";
    [Stored] public LocaleTextContext ShipSupportedTextContext = Text("toast_ship_supported");
    [Stored] public LocaleTextContext ShipSupportedSelfTextContext = Text("toast_ship_supported_self");
    [Stored] public LocaleTextContext ShipDisruptedTextContext = Text("toast_ship_disrupted");

    // Fights
    [Stored] public LocaleTextContext Victory = new("battle_report_epicwin", "battles");
    [Stored] public LocaleTextContext Defeat = new("battle_report_defeat", "battles");
    [Stored] public LocaleTextContext DefeatWithCargo = Text("toast_defeat_cargo");
    [Stored] public LocaleTextContext DefeatWayOut = Text("toast_defeat_repair");
    [Stored] public LocaleTextContext DefeatOfSeveralWayOut = Text("toast_defeat_repair_several");

    /// <summary>Gets who began and whom they met.</summary>
    [Stored] public LocaleTextContext Opponents = Text("toast_opponents");
    /// <summary>{0} is the picture of whoever leads the attack.</summary>
    [Stored] public string CaptainIconId = "people/tile_{0}";
    [Stored] public LocaleTextContext StationName = new("inbox_own_station", "inbox");
    [Stored] public LocaleTextContext AllianceStationName = new("inbox_alliance_station", "inbox");
    [Stored] public string FleetBattleIconId = "toast_battle";
    [Stored] public string ArmadaBattleIconId = "toast_battle";
    [Stored] public LocaleTextContext IncomingAttack = Text("toast_incoming_attack");

    /// <summary>Gets the name of what has hit the fleet.</summary>
    [Stored] public LocaleTextContext StrikeHit = Text("toast_strike_hit");
    [Stored] public string QuenmarCubeBattleIconId = "toast_battle";
    [Stored] public LocaleTextContext DestroyedByStrike = Text("toast_strike_destroyed_by");
    [Stored] public LocaleTextContext DestroyedByStrikeNoName = Text("toast_strike_destroyed");
    [Stored] public LocaleTextContext HitByStrike = Text("toast_strike_damage_by");
    [Stored] public LocaleTextContext HitByStrikeNoName = Text("toast_strike_damage");

    // Factions
    /// <summary>{0}: the faction; {1}: how it sees the player.</summary>
    [Stored] public LocaleTextContext FactionStandingContext = Text("toast_faction_standing");
    [Stored] public LocaleTextContext FactionRisenContext = Text("toast_faction_risen");
    [Stored] public LocaleTextContext FactionFallenContext = Text("toast_faction_fallen");
    [Stored] public LocaleTextContext FactionDiscoveredContext = Text("toast_faction_met");
    [Stored] public LocaleTextContext FactionWarningContext = Text("toast_faction_warning");

    /// <summary>{0}: the fleet that should leave.</summary>
    [Stored] public LocaleTextContext FactionWillAttackContext = Text("toast_faction_will_attack");
    [Stored] public LocaleTextContext FactionNameContext = new("faction_name_{0}", "factions");
    [Stored] public LocaleTextContext FactionRankContext = new("factions_rank_{0}", "factions");
    [Stored] public string FactionIconId = "toast_faction";

    // Alliances. Most texts get a player's name, those of ranks the rank, too.
    [Stored] public LocaleTextContext AllianceInvitationContext = Text("toast_alliance_invited");

    /// <summary>These two get the tag and the name of the alliance.</summary>
    [Stored] public LocaleTextContext AllianceInviteAcceptedContext = Text("toast_alliance_invite_accepted");
    [Stored] public LocaleTextContext AllianceInviteRejectedContext = Text("toast_alliance_invite_rejected");
    [Stored] public LocaleTextContext AllianceInviteSentContext = Text("toast_alliance_invite_sent");
    [Stored] public LocaleTextContext AlliancePromotePlayerContext = Text("toast_alliance_promoted");
    [Stored] public LocaleTextContext AllianceDemotePlayerContext = Text("toast_alliance_demoted");
    [Stored] public LocaleTextContext AllianceKickPlayerContext = Text("toast_alliance_kicked");

    /// <summary>When the alliance has ended since, and nobody knows its name.</summary>
    [Stored] public LocaleTextContext AllianceKickEndedContext = Text("toast_alliance_kicked_ended");
    [Stored] public LocaleTextContext AllianceLeadershipTransferPlayerContext = Text("toast_alliance_leader");
    [Stored] public LocaleTextContext AlliancePromoteMemberContext = Text("toast_alliance_member_promoted");
    [Stored] public LocaleTextContext AllianceDemoteMemberContext = Text("toast_alliance_member_demoted");
    [Stored] public LocaleTextContext AllianceKickMemberContext = Text("toast_alliance_member_kicked");
    [Stored] public LocaleTextContext AllianceLeadershipTransferMemberContext = Text("toast_alliance_new_leader");

    /// <summary>Gets who has helped, and with what.</summary>
    [Stored] public LocaleTextContext MemberSendsHelpContext = Text("toast_alliance_helped");
    [Stored] public LocaleTextContext AllianceMemberNeedHelpContext = Text("toast_alliance_needs_help");
    [Stored] public LocaleTextContext AllianceStationMovedContext = Text("toast_alliance_station_moved");
    [Stored] public LocaleTextContext AllianceStationRecalledContext = Text("toast_alliance_station_recalled");
    [Stored] public LocaleTextContext AllianceNameContext = new("name_with_tag", "player");

    /// <summary>{0} in the id is an alliance's status.</summary>
    [Stored] public LocaleTextContext DiplomacyNameContext = new("diplomacy_name_{0}", "alliances");
    [Stored] public string AllianceInvitationIconId = "toast_invitation";
    [Stored] public string AllianceIconId = "toast_alliance";

    // Territories. All get the territory's name, the rival's also that of their alliance.
    [Stored] public LocaleTextContext JoinedTakeoverContext = Text("toast_territory_joined");
    [Stored] public LocaleTextContext TakeoverBegunContext = Text("toast_territory_begun");
    [Stored] public LocaleTextContext AbandonedTerritoryTextContext = Text("toast_territory_abandoned");
    [Stored] public LocaleTextContext CompetitorJoinedTakeoverTextContext = Text("toast_territory_rival");

    /// <summary>Stands for a rival whose name nobody can find.</summary>
    [Stored] public LocaleTextContext CompetitorJoinedTakeoverFallbackTextContext = Text("toast_territory_rival_unknown");
    [Stored] public LocaleTextContext TakeoverVictoryTextContext = Text("toast_territory_won");
    [Stored] public LocaleTextContext TakeoverDefeatTextContext = Text("toast_territory_lost");
    [Stored] public string TerritoryIconId = "toast_territory";

    // Armadas. The first four get who leads them.
    [Stored] public LocaleTextContext ArmadaCreatedTextContext = Armada("armada_created_toast");
    [Stored] public LocaleTextContext ArmadaPlayerTargetedContext = Armada("armada_player_targeted_toast");
    [Stored] public LocaleTextContext ArmadaAllianceTargetedContext = Armada("armada_alliance_targeted_toast");
    [Stored] public LocaleTextContext ArmadaCanceledTitleOtherPlayerTextContext = Armada("armada_canceled_toast_title_other_player");
    [Stored] public LocaleTextContext ArmadaCanceledTitleLocalPlayerTextContext = Armada("armada_canceled_toast_title_local_player");

    /// <summary>Three gather at once against one target.</summary>
    [Stored] public LocaleTextContext MtaCreatedTextContext = Armada("mta_created_toast");
    [Stored] public LocaleTextContext MtaCanceledTitleOtherPlayerTextContext = Armada("mta_canceled_toast_title_other_player");
    [Stored] public LocaleTextContext MtaCanceledTitleLocalPlayerTextContext = Armada("mta_canceled_toast_title_local_player");

    // Against the station of an alliance
    [Stored] public LocaleTextContext AssaultCreatedTextContext = Armada("assault_created_toast");
    [Stored] public LocaleTextContext AssaultCanceledTitleOtherPlayerTextContext = Armada("assault_canceled_toast_title_other_player");
    [Stored] public LocaleTextContext AssaultCanceledTitleLocalPlayerTextContext = Armada("assault_canceled_toast_title_local_player");

    /// <summary>Gets the target and its star.</summary>
    [Stored] public LocaleTextContext ArmadaTargetContext = Armada("armada_created_toast_target");

    /// <summary>{0} is how the armada has ended.</summary>
    [Stored] public LocaleTextContext ArmadaCanceledReasonTextContext = Armada("armada_canceled_toast_reason_{0}");
    [Stored] public LocaleTextContext ArmadaCanceledReasonLocalPlayerTextContext = Armada("armada_canceled_toast_reason_{0}_local_player");
    [Stored] public LocaleTextContext SystemNameContext = new("title_{0}", "entity");

    /// <summary>{0} is the <see cref="Vantro.OrvexServer.Models.ArmadaKind"/>.</summary>
    [Stored] public string ArmadaIconId = "armada_{0}";

    // The chat. Gets who has written, and what.
    [Stored] public LocaleTextContext ChatLocaleContext = Text("toast_private_message");
    [Stored] public string ChatIconId = "toast_message";

    // Events. These three get the event's name.
    [Stored] public LocaleTextContext TournamentBegunContext = Text("toast_event_begun");
    [Stored] public LocaleTextContext TournamentPrizeContext = Text("toast_event_prize");
    [Stored] public LocaleTextContext TournamentWonContext = Text("toast_event_won");

    /// <summary>Gets the event's name and the new points.</summary>
    [Stored] public LocaleTextContext TournamentPointsContext = Text("toast_event_points");

    /// <summary>Gets the number of events.</summary>
    [Stored] public LocaleTextContext TournamentsPointsContext = Text("toast_events_points");

    // All points, and the place that they make
    [Stored] public LocaleTextContext TournamentTotalContext = Text("toast_event_total");
    [Stored] public LocaleTextContext TournamentPlaceContext = Text("toast_event_place");
    [Stored] public LocaleTextContext TournamentListContext = new("single_value", "numbers");
    [Stored] public string TournamentIconId = "toast_event";
    [Stored] public string AchievementIconId = "toast_achievement";

    /// <summary>Gets how far it is, and its goal.</summary>
    [Stored] public LocaleTextContext AchievementContext = Text("toast_achievement");

    /// <summary>How far something is.</summary>
    [Stored] public LocaleTextContext ProgressContext = new("shared_x_of_y", "shared_common");
    [Stored] public LocaleTextContext TreasuryTitleContext = Text("toast_treasury_filling");
    [Stored] public LocaleTextContext TreasuryCompleteLocale = Text("toast_treasury_full");
    [Stored] public LocaleTextContext TreasuryCompleteSecondaryLocale = Text("toast_treasury_wants_key");
    [Stored] public string TreasuryIconId = "toast_treasury";

    // The ladders
    [Stored] public LocaleTextContext ChallengeCompleteContext = Text("toast_challenge_won");
    [Stored] public LocaleTextContext ChallengeFailedContext = Text("toast_challenge_lost");

    // Another server. Both get its region and its name.
    [Stored] public LocaleTextContext ServerTransferWelcomeContext = Text("toast_server_welcome");
    [Stored] public LocaleTextContext ServerTransferFailureContext = Text("toast_server_not_moved");
    [Stored] public LocaleTextContext ServerClashWonContext = Text("toast_clash_won");
    [Stored] public LocaleTextContext ServerClashDrawnContext = Text("toast_clash_drawn");

    /// <summary>Gets both servers, each with its points behind it.</summary>
    [Stored] public LocaleTextContext ServerClashScoreContext = Text("toast_clash_score");

    // A duel that was left by closing the game
    [Stored] public LocaleTextContext DuelBrokenOffContext = Text("toast_duel_broken_off");
    [Stored] public LocaleTextContext DuelBeginsAnewContext = Text("toast_duel_begins_anew");
    [Stored] public string DuelIconId = "module_minigames";

    // What is kept in the cloud
    [Stored] public LocaleTextContext BookmarkSavedContext = Text("toast_bookmark_saved");
    [Stored] public LocaleTextContext BookmarkFailedToSaveContext = Text("toast_bookmark_not_saved");
    [Stored] public string BookmarkIconId = "toast_bookmark";
    [Stored] public LocaleTextContext FavouritedMissionsFailedToSaveContext = Text("toast_missions_favourites_not_saved");
    [Stored] public LocaleTextContext ArchivedMissionsFailedToSaveContext = Text("toast_missions_archive_not_saved");
    [Stored] public string MissionIconId = "toast_mission";

    /// <summary>Seconds for which the news stays.</summary>
    public float ToastTimeout(ToastTimeout type) => type == HUD.ToastTimeout.Long ? _toastTimeoutLong : _toastTimeout;

    static LocaleTextContext Text(string identifier) => new(identifier, "toasts");
    static LocaleTextContext Armada(string identifier) => new(identifier, "armadas");
}
