/*
 * Holds the text keys of the star panel and of the questions asked before a warp, recall or
 * summon. Each field begins with a context of its own, made by Map for the navigation category, by
 * Question for space_environment, or directly where the category or the parameters differ. A {0}
 * within a key is filled through IdentifierParameters, while values within the translated text are
 * passed as text parameters. Code that shows a text with open places has to fill them first.
 */
namespace Vantro.Orvex.ObjectViewer;

/// <summary>The words of the star panel, and of the questions before a course.</summary>
public class StarNodeViewerLocaleSettings : SettingsAsset
{
    /// <summary>
    /// Public constants are compiled into the code that uses them, so other assemblies must be
    /// rebuilt when a value changes.
    /// </summary>
    public const string NavigationCategory = "navigation";
    public const string ViewButtonKey = "navigation_viewer_visit_system";
    /// <summary>
    /// TargetObjectViewerWidget writes this same key out as a literal for its order button, so a
    /// new key has to be changed there too.
    /// </summary>
    public const string VisitButtonKey = "navigation_viewer_set_course";
    public const string InstantVisitButtonKey = "navigation_viewer_set_course_instant";

    /// <summary>
    /// Used only through Question, for the texts that ask before an order is given.
    /// </summary>
    const string SpaceEnvironment = "space_environment";

    [Stored] public LocaleTextContext ViewButtonTextContext = Map(ViewButtonKey);
    [Stored] public LocaleTextContext VisitButtonTextContext = Map(VisitButtonKey);
    /// <summary>
    /// Begins with the same key as the plain visit button but is a separate context, so parameters
    /// set for one do not appear in the other.
    /// </summary>
    [Stored] public LocaleTextContext TolledVisitButtonTextContext = Map(VisitButtonKey);
    [Stored] public LocaleTextContext InstantVisitButtonTextContext = Map(InstantVisitButtonKey);
    [Stored] public LocaleTextContext SummonButtonTextContext = Map("navigation_viewer_summon");

    /// <summary>{0}: the rank's colour; {1}: the faction; {2}: the player's rank there.</summary>
    [Stored] public LocaleTextContext FactionNameAndRankContext = new("star_node_faction_alignment", NavigationCategory);
    /// <summary>
    /// The faction's identifier belongs in the key itself, so it has to be set before the name is
    /// looked up; the rank below works in the same way.
    /// </summary>
    [Stored] public LocaleTextContext FactionNameContext = new("faction_name_{0}", "factions") { IdentifierParameters = [""] };
    [Stored] public LocaleTextContext FactionRankContext = new("factions_rank_{0}", "factions") { IdentifierParameters = [""] };

    /// <summary>How often the faction attacks the player there, from 1 to 3.</summary>
    [Stored] public LocaleTextContext PatrolsContext = new("star_node_patrols_{0}", NavigationCategory) { IdentifierParameters = [1] };
    /// <summary>
    /// From here to the battle texts each obstacle has a title and a description under separate
    /// keys, and a new obstacle needs both.
    /// </summary>
    [Stored] public LocaleTextContext UnreachableSystemTitleContext = Map("star_node_unreachable_system");
    [Stored] public LocaleTextContext UnreachableSystemDescriptionContext = Map("star_node_unreachable_system_description");
    [Stored] public LocaleTextContext InWarpTitleContext = Map("star_node_in_warp_title");
    [Stored] public LocaleTextContext InWarpDescriptionContext = Map("star_node_in_warp_description");
    /// <summary>
    /// The title takes no values. The description after it has two places that begin as null and
    /// must be filled in the order distance needed, then range.
    /// </summary>
    [Stored] public LocaleTextContext OutOfRangeTitleContext = Map("star_node_out_of_range_title");

    /// <summary>{0}: how far the fleet would have to warp; {1}: how far it can.</summary>
    [Stored] public LocaleTextContext OutOfRangeDescriptionContext = new("star_node_out_of_range_description", NavigationCategory, new object[2]);
    [Stored] public LocaleTextContext UndiscoveredSystemTitleContext = Map("star_node_undiscovered_system");
    [Stored] public LocaleTextContext UndiscoveredSystemDescriptionContext = Map("star_node_undiscovered_system_description");
    [Stored] public LocaleTextContext UnviewableDeepSpaceTitleContext = Map("star_node_unviewable_deep_space");
    [Stored] public LocaleTextContext UnviewableDeepSpaceDescriptionContext = Map("star_node_unviewable_deep_space_description");
    [Stored] public LocaleTextContext CannotLaunchSystemTitleContext = Map("star_node_cannot_launch_title");
    [Stored] public LocaleTextContext CannotLaunchSystemDescriptionContext = Map("star_node_cannot_launch_description");
    [Stored] public LocaleTextContext InBattleSystemTitleContext = Map("star_node_in_battle_title");
    [Stored] public LocaleTextContext InBattleSystemDescriptionContext = Map("star_node_in_battle_description");
    /// <summary>
    /// A single text, without a description to go with it.
    /// </summary>
    [Stored] public LocaleTextContext DisruptedFleetContext = Map("star_node_disrupted");
    /// <summary>
    /// The star panel shows this as the faction of each system, through UpdateFactionsDisplay.
    /// </summary>
    [Stored] public LocaleTextContext FactionIndependentName = Map("star_node_independent_faction");
    /// <summary>
    /// This key, the narrative and the star name are patterns without an identifier; one must be
    /// given before use, so that 57 leads to flavour_57, narrative_57 or title_57.
    /// </summary>
    [Stored] public LocaleTextContext FlavourTextContext = new("flavour_{0}", "entity");
    [Stored] public LocaleTextContext NarrativeTextContext = new("narrative_{0}", "entity");
    [Stored] public LocaleTextContext StarName = new("title_{0}", "entity");
    /// <summary>
    /// The questions come as title and body. Toll, instant warp and both together have separate
    /// pairs, so the caller has to choose the pair by both conditions.
    /// </summary>
    [Stored] public LocaleTextContext TollWarningTitle = Question("setting_tolled_warp_course_title");
    [Stored] public LocaleTextContext TollWarningBody = Question("setting_tolled_warp_course_description");
    [Stored] public LocaleTextContext TollInstantWarpWarningTitle = Question("setting_tolled_instant_warp_course_title");
    [Stored] public LocaleTextContext TollInstantWarpWarningBody = Question("setting_tolled_instant_warp_course_description");
    [Stored] public LocaleTextContext InstantWarpWarningTitle = Question("setting_instant_warp_course_title");
    [Stored] public LocaleTextContext InstantWarpWarningBody = Question("setting_instant_warp_course_description");
    /// <summary>
    /// Recall has only a body here, no title of its own.
    /// </summary>
    [Stored] public LocaleTextContext InstantRecallWarningBody = Question("setting_instant_recall_course_description");
    [Stored] public LocaleTextContext SummonWithTollWarningTitle = Question("setting_summon_with_toll_title");
    [Stored] public LocaleTextContext SummonWithTollWarningBody = Question("setting_summon_with_toll_description");
    [Stored] public LocaleTextContext SummonOutOfRangeWarningTitle = Question("setting_summon_out_of_range_title");
    [Stored] public LocaleTextContext SummonOutOfRangeWarningBody = Question("setting_summon_out_of_range_description");
    /// <summary>
    /// Lies in the category shared_common, which neither helper covers.
    /// </summary>
    [Stored] public LocaleTextContext SharedCancel = new("shared_cancel_caps", "shared_common");

    /// <summary>
    /// Both helpers must be static, since field initialisers cannot call instance methods. Each
    /// call makes a new context, so no two fields share one.
    /// </summary>
    static LocaleTextContext Map(string identifier) => new(identifier, NavigationCategory);
    static LocaleTextContext Question(string identifier) => new(identifier, SpaceEnvironment);
}
