/*
 * Holds the identifiers of the armada panel's texts, not the texts themselves. Nearly all are made
 * by the static helper at the end, which puts them in the "armadas" category; a text from
 * elsewhere has to name its category itself. Many messages come in two wordings, one for armadas
 * and one for assaults, so a change to one usually concerns its neighbour too.
 */
namespace Vantro.Orvex.ObjectViewer;

/// <summary>What the panel of an armada says, and how one is shared in the chat. Copy a text before you fill it in: everybody shares these.</summary>
public class ArmadaViewerLocaleSettings : SettingsAsset
{
    /// <summary>
    /// The identifiers have to match the translation tables exactly. They often differ from the
    /// field names, so search for the string when looking for a text.
    /// </summary>
    [Stored] public LocaleTextContext JoinContext = Text("join_armada_button");
    [Stored] public LocaleTextContext JoinSoloContext = Text("join_solo_armada_button");
    [Stored] public LocaleTextContext SetCourseContext = Text("set_course_to_armada_button");
    [Stored] public LocaleTextContext CannotLaunchContext = Text("cannot_launch_ship");

    /// <summary>To a destroyed fleet, of an armada that nobody would join: it comes for the player or their alliance.</summary>
    [Stored] public LocaleTextContext RepairToDefendContext = Text("repair_to_defend");
    [Stored] public LocaleTextContext AttackToDefendContext = Text("attack_to_defend");
    /// <summary>
    /// This identifier starts with "requirement_description" unlike its neighbours, but it is still
    /// looked up in the "armadas" category.
    /// </summary>
    [Stored] public LocaleTextContext AttacksLockedContext = Text("requirement_description_assault_pvp_locked");
    /// <summary>
    /// Stands beside an assault wording of the same message. The two are separate identifiers, so
    /// changing or translating one leaves the other as it was.
    /// </summary>
    [Stored] public LocaleTextContext TooLateContext = Text("too_late");
    [Stored] public LocaleTextContext TooLateAssaultContext = Text("too_late_asb_assault");
    /// <summary>
    /// Four texts cover two limits for two kinds of target: too low and too high, with an ASB
    /// variant of each. Code that picks one has to decide both questions.
    /// </summary>
    [Stored] public LocaleTextContext TargetLevelTooLowContext = Text("cannot_attack_level_too_low");
    [Stored] public LocaleTextContext ASBTargetLevelTooLowContext = Text("cannot_attack_level_too_low_asb");
    [Stored] public LocaleTextContext TargetLevelTooHighContext = Text("cannot_attack_level_too_high");
    [Stored] public LocaleTextContext ASBTargetLevelTooHighContext = Text("cannot_attack_level_too_high_asb");
    [Stored] public LocaleTextContext OutOfRangeContext = Text("out_of_range");
    /// <summary>
    /// Here the plain text speaks of the armada and its partner of the ASB assault; the same split
    /// holds for the transit and immunity texts that follow.
    /// </summary>
    [Stored] public LocaleTextContext InArmadaZoneContext = Text("in_armada_zone");
    [Stored] public LocaleTextContext InASBAssaultZoneContext = Text("in_asb_assault_zone");
    [Stored] public LocaleTextContext InTransitToArmadaContext = Text("in_transit_to_armada");
    [Stored] public LocaleTextContext InTransitToASBAssaultContext = Text("in_transit_to_asb_assault");
    [Stored] public LocaleTextContext InImmunityPhaseContext = Text("in_immunity_phase");
    [Stored] public LocaleTextContext InImmunityPhaseASBAssaultContext = Text("in_immunity_phase_asb_assault");
    [Stored] public LocaleTextContext SoloArmadaSameAllianceContext = Text("solo_armada_same_alliance");
    /// <summary>
    /// The identifier says "multiple_ships" where the field says other ships; the next field is the
    /// wording for a single ship.
    /// </summary>
    [Stored] public LocaleTextContext SoloArmadaOtherShipsCanJoinContext = Text("solo_armada_multiple_ships_can_join");
    [Stored] public LocaleTextContext SoloArmadaOneShipCanJoinContext = Text("solo_armada_one_ship_can_join");
    /// <summary>
    /// The two plain calls end in "_new", while the assault and MTA variants have no such ending.
    /// Keep the suffix when copying one of these lines, or the lookup goes to another identifier.
    /// </summary>
    [Stored] public LocaleTextContext RallyCallToAttack = Text("rally_call_to_attack_new");
    [Stored] public LocaleTextContext RallyCallToDefend = Text("rally_call_to_defend_new");
    [Stored] public LocaleTextContext RallyCallToAttackAssault = Text("rally_call_to_attack_assault");
    [Stored] public LocaleTextContext RallyCallToDefendAssault = Text("rally_call_to_defend_assault");
    [Stored] public LocaleTextContext RallyCallToAttackMTA = Text("rally_call_to_attack_mta");
    [Stored] public LocaleTextContext RallyCallToDefendMTA = Text("rally_call_to_defend_mta");
    /// <summary>
    /// Built without the helper because its text lies in the "navigation" category; through the
    /// helper it would be looked up under "armadas".
    /// </summary>
    [Stored] public LocaleTextContext ShipWarping = new("star_node_in_warp_description", "navigation");
    /// <summary>
    /// The identifiers of this group begin with "guaranteed_slots", and the assault wording adds
    /// "_assault" to the plain one.
    /// </summary>
    [Stored] public LocaleTextContext GuaranteedLeaderTipTextContext = Text("guaranteed_slots_leader_tip");
    [Stored] public LocaleTextContext GuaranteedLeaderTipAssaultTextContext = Text("guaranteed_slots_leader_tip_assault");
    [Stored] public LocaleTextContext GuaranteedSpotTipContext = Text("guaranteed_slots_spot_tip");
    [Stored] public LocaleTextContext GuaranteedSpotTipAssaultContext = Text("guaranteed_slots_spot_tip_assault");
    [Stored] public LocaleTextContext GuaranteedMaxLimitTextContext = Text("guaranteed_slots_limit_reached");
    [Stored] public LocaleTextContext GuaranteedMaxLimitAssaultTextContext = Text("guaranteed_slots_limit_reached_assault");
    [Stored] public LocaleTextContext GuaranteedMultipleShipsTextContext = Text("guaranteed_slots_multiple_ships");
    [Stored] public LocaleTextContext GuaranteedMultipleShipsAssaultTextContext = Text("guaranteed_slots_multiple_ships_assault");
    /// <summary>
    /// For these two the assault text comes first, and the identifiers speak of a list item's
    /// header rather than of a queue.
    /// </summary>
    [Stored] public LocaleTextContext InQueueAssault = Text("assault_list_item_header_text");
    [Stored] public LocaleTextContext InQueueArmada = Text("armada_list_item_header_text");
    /// <summary>
    /// Title and description belong to the same tooltip, so replace them as a pair. The next pair
    /// gives the other reason, that instant start isn't unlocked.
    /// </summary>
    [Stored] public LocaleTextContext IsNotLeaderTitle = Text("instant_armada_not_leader_tooltip_title");
    [Stored] public LocaleTextContext IsNotLeaderDescription = Text("instant_armada_not_leader_tooltip_description");
    [Stored] public LocaleTextContext InstantStartNotUnlockedTitle = Text("instant_armada_not_unlocked_tooltip_title");
    [Stored] public LocaleTextContext InstantStartNotUnlockedDescription = Text("instant_armada_not_unlocked_tooltip_description");

    /// <summary>
    /// Static, because field initializers can't call instance methods. For example,
    /// Text("too_late") gives the identifier "too_late" in the category "armadas".
    /// </summary>
    static LocaleTextContext Text(string identifier) => new(identifier, "armadas");
}
