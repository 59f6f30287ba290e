/*
 * Holds the paths of the game server's actions and the two keys under which its addresses are
 * configured. GameServer stores the addresses under the keys, and the helpers in GameRequests pass
 * a key and a path to the dispatcher, which makes the request. A path doesn't fix the HTTP method:
 * that depends on whether the caller uses GetFromGame or PostToGame. The values are constants, so
 * assemblies that use them must be rebuilt when one changes.
 */
namespace Vantro.OrvexServer;

/// <summary>The paths of the game server. A leading slash belongs to the path.</summary>
public static class GameServerEndpoints
{
    /// <summary>
    /// A key into NetworkConfig.Endpoints, not a part of a path. GetFromGame and PostToGame use it,
    /// so their callers give a path only.
    /// </summary>
    public const string GAME_SERVER_URL_KEY = "gs_url";
    /// <summary>
    /// Filled from the gatewayUrl argument. The helpers in GameRequests don't use it, so a request
    /// to the gateway has to name this key itself.
    /// </summary>
    public const string GAME_SERVER_GATEWAY_KEY = "gs_gtw";

    public const string CHECK_ACCOUNT = "check_account";
    public const string RESET_ACCOUNT = "reset"; // unanswered: whoever begins anew gets a new account
    public const string COMPLETE_FTUE = "complete_ftue";
    public const string SELECT_OFFICER = "select_officer";
    /// <summary>
    /// The usual name of a cross-domain policy file, not of a game action like its neighbours.
    /// </summary>
    public const string CONNECTIVITY_TEST = "crossdomain.xml";
    public const string SYNC = "sync";
    public const string STATIC_SYNC = "static_sync";

    /// <summary>
    /// From here on, the part before the first separating slash groups the actions. The constant
    /// often turns the order round, as UPGRADE_STARBASE does with starbase/upgrade, so search for
    /// the value when you trace a request.
    /// </summary>
    public const string UPGRADE_STARBASE = "starbase/upgrade";
    public const string INSTANT_BUILD_MODULE = "starbase/instant_build_module";
    public const string HARVEST_STARBASE = "starbase/harvest";
    public const string RELOCATE_STARBASE = "starbase/relocate";
    /// <summary>
    /// Begins with a slash, unlike the four paths above. GameRequests passes a path on unchanged,
    /// so adding or dropping the slash for uniformity would ask for a different string.
    /// </summary>
    public const string GET_ENTITY_STARBASE_INFO = "/starbase/get_entity_starbase_info";

    public const string GALAXY_NODES = "game_world/galaxy_nodes";
    /// <summary>
    /// A path of its own, not an option of galaxy_nodes: the caller chooses by picking the
    /// constant.
    /// </summary>
    public const string GALAXY_NODES_OPTIMISED = "game_world/galaxy_nodes_optimised";
    /// <summary>
    /// Also the beginning of the next two paths. A test with StartsWith would match all three, so
    /// compare the whole string to recognise this one.
    /// </summary>
    public const string GET_SYSTEM = "game_world/system";
    public const string GET_DYNAMIC_NODES = "game_world/system/dynamic_nodes";
    public const string UNSUBSCRIBE_SYSTEM = "game_world/system/unsubscribe";

    public const string DEPLOY_FLEET = "deployment/deploy_fleet";

    public const string EMERGENCY_STOP_WARP = "courses/emergency_stop_warp";
    public const string CANCEL_WARP_CHARGE = "courses/cancel_warp_charge";
    public const string RECALL_FLEET_WARP = "courses/recall_fleet_warp";
    /// <summary>
    /// The path says "warp" where the constant doesn't.
    /// </summary>
    public const string SET_FLEET_COURSE = "courses/set_fleet_warp_course";
    public const string REORDER_FLEET = "courses/reorder_fleet";
    public const string SYSTEM_COURSES = "courses/system_courses";
    public const string TOW_FLEET = "courses/tow_fleet";

    /// <summary>
    /// Ends in a bare "repair", while the instant variant is instant_repair_fleet. So one path
    /// can't be made from the other by adding a prefix.
    /// </summary>
    public const string REPAIR_FLEET = "fleet/repair";
    public const string MODIFY_FLEET = "fleet/modify_fleet";
    public const string ADD_SHIP_COMPONENT = "fleet/add_component";
    public const string BUILD_SHIP = "fleet/build";
    public const string INSTANT_SHIP_LEVEL = "fleet/instant_ship_level";
    public const string INSTANT_REPAIR_FLEET = "fleet/instant_repair_fleet";
    public const string TIER_UP_SHIP = "fleet/tier_up_ship";
    public const string UPGRADE_SHIP_COMPONENT = "fleet/upgrade_ship_component";
    public const string UNSTICK_SHIPS = "fleet/unstick_ships";
    /// <summary>
    /// Lies under fleet/, although the other forbidden tech actions have the group forbidden_tech/.
    /// </summary>
    public const string ADD_FORBIDDEN_TECH_SLOT = "fleet/add_forbidden_tech_slot";
    public const string SET_OFFICERS_ACTIVATED_ABILITIES = "fleet/set_officers_activated_abilities";

    /// <summary>
    /// Some groups are plural, like defenses/, and others singular, like fleet/ and officer/. Copy
    /// a group's name from its neighbours instead of inferring it.
    /// </summary>
    public const string BUILD_DEFENSE_COMPONENT = "defenses/build_defense_component";
    public const string SCRAP_DEFENSE_COMPONENT = "defenses/scrap_defense_component";

    public const string SCAN_STARBASE_DETAILED = "scanning/scan_starbase_detailed";
    public const string SCAN_FLEET = "scanning/scan_fleet";
    public const string QUICK_MULTI_SCAN = "scanning/quick_multi_scan";
    /// <summary>
    /// The path leaves out "scan", since the group scanning/ says it already.
    /// </summary>
    public const string GET_SCAN_REPORT = "scanning/get_report";

    public const string COMPLETE_JOB = "jobs/complete_job";
    public const string SPEEDUP_JOB = "jobs/speedup_job";
    /// <summary>
    /// A separate action, not a flag on speedup_job: a caller that means to allow tokens has to
    /// pick this path.
    /// </summary>
    public const string SPEEDUP_JOB_ALLOW_TOKENS = "jobs/speedup_job_allow_tokens";
    /// <summary>
    /// Has a leading slash, which the other three job paths lack.
    /// </summary>
    public const string GET_JOBS = "/jobs/get_jobs";

    public const string ASSIGN_FLEET_OFFICERS = "officer/assign_fleet_officers";
    public const string LEVEL_UP_OFFICER = "officer/level_up_officer";
    public const string EVOLVE_OFFICER = "officer/evolve_officer";
    public const string SELL_OFFICERS = "officer/sell_officers";
    public const string SLOT_COMMANDER = "officer/slot_commander";

    /// <summary>
    /// A group of its own beside officer/. A filter on "officer/" catches the five paths above but
    /// not this one.
    /// </summary>
    public const string ASSIGN_OFFICER_PRESET = "officer_presets/assign_preset";

    /// <summary>
    /// The ending "_service" is part of the group's name here, as it is in away_assignment_service,
    /// and has to stay.
    /// </summary>
    public const string UPGRADE_OFFICER_TRAIT = "traits_service/upgrade_officer_trait";

    public const string REFINE = "refinement/refine";

    public const string RESEARCH_PROJECT = "research/research_project";
    public const string INSTANT_RESEARCH_PROJECT = "research/instant_research_project";
    public const string SLOT_SELECTABLE_SKILL = "research/slot_selectable_skill";

    public const string USE_SKILL = "skill/use";

    public const string USE_ACTIVATED_ABILITY = "activated_ability/use_ability";

    public const string SLOT_FORBIDDEN_TECH = "forbidden_tech/slot";
    public const string REMOVE_FORBIDDEN_TECH = "forbidden_tech/remove";
    public const string SWAP_FORBIDDEN_TECH = "forbidden_tech/swap";
    public const string GET_FORBIDDEN_TECH_CHANCES = "forbidden_tech/get_chances";
    public const string LEVEL_UP_FORBIDDEN_TECH = "forbidden_tech/level_up";
    public const string TIER_UP_FORBIDDEN_TECH = "forbidden_tech/tier_up";

    /// <summary>
    /// The path has no verb: "get" is in the constant's name only. The same goes for the next one,
    /// which ends in "system".
    /// </summary>
    public const string GET_USER_PROFILES = "user_profile/profiles";
    public const string GET_SYSTEM_USER_PROFILES = "user_profile/system";
    /// <summary>
    /// Not the same as COMPLETE_FTUE, whose path has no group: by its wording this one goes a stage
    /// further, the other finishes.
    /// </summary>
    public const string MOVE_TO_NEXT_FTUE_STAGE = "user_profile/move_to_next_ftue_stage";
    public const string EQUIP_COSMETIC = "user_profile/equip_cosmetic";
    public const string UNEQUIP_COSMETIC = "user_profile/unequip_cosmetic";

    /// <summary>
    /// Cosmetics have two pairs of paths: equip and unequip under user_profile/, apply and remove
    /// under cosmetics/. Don't mix the halves of different pairs.
    /// </summary>
    public const string APPLY_COSMETIC = "cosmetics/apply_cosmetic";
    public const string REMOVE_COSMETIC = "cosmetics/remove_cosmetic";

    public const string START_MISSION = "missions/start_mission";
    public const string COMPLETE_OBJECTIVE = "missions/complete_objective";
    public const string GET_AVAILABLE_MISSIONS = "missions/get_available_missions";
    public const string GET_NODE_MISSIONS = "missions/get_node_missions";
    public const string COMPLETE_MISSION = "missions/complete_mission";
    /// <summary>
    /// Differs from the next path by the word "user" alone, in name and value alike, so check which
    /// one a caller means.
    /// </summary>
    public const string GET_USER_MISSION_SPECS = "missions/get_user_mission_specs";
    public const string GET_MISSION_SPECS = "missions/get_mission_specs";
    public const string DONATE_RESOURCES = "missions/donate_resources";
    public const string GET_COMPLETED_MISSIONS = "missions/get_completed_missions";

    public const string START_CHALLENGE = "challenge/start_challenge";
    public const string CLAIM_CHALLENGE_MILESTONE_REWARD = "challenge/claim_milestone_reward";

    public const string OPEN_CHESTS = "inventory/open_chests";
    public const string OPEN_INVENTORY_CHESTS_BY_ID = "inventory/open_inventory_chests_by_id";
    public const string CONSUME_INVENTORY_ITEM = "inventory/consume";

    public const string BUY_RESOURCES = "resources/buy_resources";
    /// <summary>
    /// Shield tokens have no group of their own but go under resources/, together with buying and
    /// unpacking.
    /// </summary>
    public const string USE_SHIELD_TOKEN = "resources/use_shield_token";
    public const string UNPACK_RESOURCE_BATCH = "resources/unpack_resource_batch";

    /// <summary>
    /// Easily taken for inventory/consume, which is another action in another group.
    /// </summary>
    public const string ACTIVATE_CONSUMABLE = "consumables/activate_consumable";

    public const string GET_SLOTS = "slots/get_slots";
    public const string CLEAR_SLOT = "slots/clear_slot";

    public const string PUSH_DEBUG_INFO = "debug/push_debug_info";

    public const string CREATE_ALLIANCE = "alliance/create_alliance";
    public const string JOIN_ALLIANCE = "alliance/join_alliance";
    public const string DISBAND_ALLIANCE = "alliance/disband_alliance";
    public const string REQUEST_JOB_HELP = "alliance/request_job_help";
    public const string GET_JOB_HELP_INFO = "alliance/get_job_help_info";
    public const string HELP_WITH_USER_JOBS = "alliance/help_with_user_jobs";
    public const string UPDATE_ALLIANCE = "alliance/update_alliance";
    public const string LEAVE_ALLIANCE = "alliance/leave_alliance";
    public const string GET_ALLIANCE = "alliance/get_alliance";
    public const string GET_ALLIANCES_PUBLIC_INFO = "alliance/get_alliances_public_info";
    public const string INVITE_TO_ALLIANCE = "alliance/invite_to_alliance";
    public const string CONTRIBUTE_ALLIANCE = "alliance/contribute_alliance";
    public const string CAN_INVITE_TO_ALLIANCE = "alliance/can_invite_to_alliance";
    public const string REJECT_ALLIANCE_INVITE = "alliance/reject_alliance_invite";
    public const string GET_ALLIANCE_BANK_RESOURCES = "alliance/get_alliance_bank_resources";
    /// <summary>
    /// From here to the end of the alliance group the paths begin with a slash; those before it
    /// don't. Code that compares or looks up a path must use the constant, since
    /// "alliance/kick_alliance_member" isn't equal to KICK_ALLIANCE_MEMBER.
    /// </summary>
    public const string DEMOTE_ALLIANCE_MEMBER = "/alliance/demote_alliance_member";
    public const string KICK_ALLIANCE_MEMBER = "/alliance/kick_alliance_member";
    public const string PROMOTE_ALLIANCE_MEMBER = "/alliance/promote_alliance_member";
    public const string TRANSFER_ALLIANCE_LEADERSHIP = "/alliance/transfer_alliance_leadership";
    public const string GET_ALLIANCE_MEMBERS_STARBASES_LOCATIONS = "/alliance/get_alliance_members_starbases_locations";
    public const string SET_ALLIANCE_DIPLOMACY_STATUS = "/alliance/set_alliance_diplomacy_status";

    public const string CREATE_ARMADA_ATTACK = "armadas/attack/create";
    public const string SPEED_UP_ARMADA_ATTACK = "armadas/attack/speed_up";
    /// <summary>
    /// The armada group is mixed too: create and speed_up go without a leading slash, the four from
    /// here on have one.
    /// </summary>
    public const string GET_ALLIANCE_ARMADA_ATTACKS = "/armadas/attack/for_alliance";
    public const string GET_ARMADA_INCOMING_THREATS = "/armadas/attack/incoming_threats";
    public const string SET_ARMADA_GUARANTEED_SLOT = "/armadas/attack/set_guaranteed_slot";
    public const string UNSET_ARMADA_GUARANTEED_SLOT = "/armadas/attack/unset_guaranteed_slot";

    /// <summary>
    /// Scrapping a ship is outside fleet/, where building one is.
    /// </summary>
    public const string SCRAP_SHIP = "scrapyard/scrap_ship";

    public const string GET_TERRITORY_STATIC_DATA = "territory/static_data";
    /// <summary>
    /// All owners and a single owner have separate paths, told apart by "all" and the plural. The
    /// takeovers below follow the same pattern.
    /// </summary>
    public const string GET_ALL_TERRITORY_OWNERS = "territory/get_all_territory_owners";
    public const string GET_TERRITORY_OWNER = "territory/get_territory_owner";
    public const string ABANDON_TERRITORY = "territory/abandon_territory";
    public const string GET_ALL_TERRITORY_TAKEOVERS = "territory/get_all_territory_takeovers";
    public const string GET_TERRITORY_TAKEOVER = "territory/get_territory_takeover";
    /// <summary>
    /// The path shortens "territory takeover" to "takeover", yet get_territory_takeover keeps both
    /// words. No rule leads from a constant's name to its path, so take each value as it stands.
    /// </summary>
    public const string JOIN_TERRITORY_TAKEOVER = "territory/join_takeover";
    public const string CAN_JOIN_TERRITORY_TAKEOVER = "territory/can_join_takeover";
    public const string GET_ACTIVE_TERRITORY_SERVICES = "territory/get_active_services";
    public const string GET_TERRITORY_SERVICE_SLOTS = "territory/get_service_slots";
    public const string ACTIVATE_TERRITORY_SERVICE = "territory/activate_service";
    public const string GET_ALLIANCE_TERRITORY_SLOTS = "territory/get_alliance_territory_slots";
    public const string CAN_ACTIVATE_TERRITORY_SERVICE = "territory/can_activate_service";

    public const string LIST_AWAY_ASSIGNMENTS = "away_assignment_service/list";
    public const string PREPARE_AWAY_ASSIGNMENT = "away_assignment_service/prepare";
    public const string START_AWAY_ASSIGNMENT = "away_assignment_service/start";
    public const string COLLECT_AWAY_ASSIGNMENT = "away_assignment_service/collect";
    public const string REFRESH_AWAY_ASSIGNMENTS = "away_assignment_service/refresh";

    public const string GET_JOURNALS = "journals/get";

    public const string RTC_CHANNEL_SUBSCRIBE = "rtc/channel_subscribe";
    public const string RTC_CHANNEL_UNSUBSCRIBE = "rtc/channel_unsubscribe";

    public const string SEND_HAILING_FREQUENCIES = "hailing_frequencies/send";

    public const string SYNC_WAVE_DEFENSE = "wave_defense/sync";
    /// <summary>
    /// Static data has its own path beside sync, so asking for one doesn't ask for the other.
    /// </summary>
    public const string GET_WAVE_DEFENSE_STATIC_DATA = "wave_defense/static_data";
    public const string CREATE_WAVE_DEFENSE = "wave_defense/create";
    public const string JOIN_WAVE_DEFENSE = "wave_defense/join";
    public const string LEAVE_WAVE_DEFENSE = "wave_defense/leave";
    public const string KICK_WAVE_DEFENSE_PLAYER = "wave_defense/kick_player";
    public const string START_WAVE_DEFENSE = "wave_defense/start";
    /// <summary>
    /// Repeats the group's name after the slash, which the seven paths above don't. Shortening it
    /// to match them would make a different path.
    /// </summary>
    public const string GET_WAVE_DEFENSE_CHALLENGE = "wave_defense/get_wave_defense_challenge";
}
