/*
 * Holds the texts and buttons that go with armada targets. The private fields come in threes, for
 * regular, solo and MTA node targets, and are reached through the four Get methods, which all
 * leave the choice to Choose. The public fields are read directly, so whoever uses them has to
 * pick the right one. Attack and Action build the button contexts for the field initializers.
 */
namespace Vantro.Orvex.Armadas;

/// <summary>What the panel of a target says about an armada against it.</summary>
public class ArmadaLocaleSettings : SettingsAsset
{
    /// <summary>
    /// Categories in which the text keys are looked up. A key and its category belong together, so
    /// changing one alone would point to another text.
    /// </summary>
    const string Armadas = "armadas";
    const string Navigation = "navigation";

    // Words by the kind of target: for the alliance, for one player alone, and one of several that belong together.
    [Stored] LocaleTextContext _regularArmadaTitleContext = new("armada_target_label", Navigation);
    [Stored] LocaleTextContext _soloArmadaTitleContext = new("solo_armada_target_label", Navigation);
    [Stored] LocaleTextContext _mtaNodeTitleContext = new("mta_node_target_label", Navigation);
    [Stored] LocaleTextContext _regularArmadaCostContainerTitle = new("object_viewer_armada_title", Armadas);
    /// <summary>
    /// Uses the same key and category as the solo title above, while the regular and node cost
    /// titles have keys of their own under the other category.
    /// </summary>
    [Stored] LocaleTextContext _soloArmadaCostContainerTitle = new("solo_armada_target_label", Navigation);
    [Stored] LocaleTextContext _mtaNodeCostContainerTitle = new("object_viewer_mta_node_title", Armadas);
    [Stored] LocaleTextContext _regularArmadaInfoNoError = new("object_viewer_armada_description", Armadas);
    [Stored] LocaleTextContext _soloArmadaInfoNoError = new("object_viewer_solo_armada_description", Armadas);
    [Stored] LocaleTextContext _mtaNodeInfoNoError = new("object_viewer_mta_node_description", Armadas);
    /// <summary>
    /// Attack and Action are static because a field initializer can't call instance methods.
    /// </summary>
    [Stored] GenericButtonContext _regularArmadaAttackButtonContext = Attack("object_viewer_armada_button");
    [Stored] GenericButtonContext _soloArmadaAttackButtonContext = Attack("object_viewer_solo_armada_button");
    /// <summary>
    /// Has the same label as the regular button but is a context of its own, so a change to one
    /// doesn't reach the other.
    /// </summary>
    [Stored] GenericButtonContext _mtaArmadaAttackButtonContext = Attack("object_viewer_armada_button");

    /// <summary>
    /// Belongs to none of the threes: no getter returns it, whatever the category.
    /// </summary>
    [Stored] public LocaleTextContext StationArmadaInfoNoError = new("object_viewer_station_armada_description", Armadas);

    // What is missing for one, and the way to it.
    [Stored] public LocaleTextContext RegularArmadaInfoNoAlliance = new("requirement_tooltip_description_no_alliance", Armadas);
    [Stored] public LocaleTextContext RegularArmadaInfoNoBuilding = new("requirement_tooltip_description_missing_armada_module", Armadas);
    [Stored] public GenericButtonContext ArmadaActionNoAllianceContext = Action("requirement_tooltip_button_no_alliance");
    [Stored] public GenericButtonContext ArmadaActionNoModuleContext = Action("requirement_tooltip_button_missing_armada_module");
    /// <summary>
    /// The one Action label that isn't among the armada texts, hence the second argument.
    /// </summary>
    [Stored] public GenericButtonContext CancelArmadaAttackButtonContext = Action("shared_cancel_caps", "shared_common");

    // Against the station of another alliance.
    [Stored] public LocaleTextContext ASBArmadaAttackCostTitle = new("object_viewer_assault_title", Armadas);
    [Stored] public LocaleTextContext ASBArmadaInfoNoError = new("object_viewer_asb_armada_description", Armadas);
    [Stored] public LocaleTextContext ASBArmadaInfoNoAlliance = new("requirement_description_assault_no_alliance", Armadas);
    [Stored] public LocaleTextContext ASBArmadaInfoNoBuilding = new("requirement_description_assault_missing_module", Armadas);
    [Stored] public LocaleTextContext ASBArmadaInfoNotDeployed = new("requirement_description_assault_not_deployed", Armadas);
    [Stored] public LocaleTextContext ASBArmadaInfoPVPLocked = new("requirement_description_assault_pvp_locked", Armadas);
    [Stored] public LocaleTextContext AllianceStarbaseTargetedByAnotherAssaultMessageTitle = new("asb_targeted_by_another_assault_message_title", Armadas);
    [Stored] public LocaleTextContext AllianceStarbaseTargetedByAnotherAssaultMessageDescription = new("asb_targeted_by_another_assault_message_description", Armadas);
    /// <summary>
    /// Built with Attack, so it has the same layout, size and appearance as the three private
    /// attack buttons. The two after it come from Action and set none of these.
    /// </summary>
    [Stored] public GenericButtonContext ASBArmadaAttackButtonContext = Attack("object_viewer_assaults_button");
    [Stored] public GenericButtonContext ASBArmadaActionNotDeployedContext = Action("requirement_button_asb_not_deployed");
    [Stored] public GenericButtonContext ASBArmadaActionPvpLocked = Action("requirement_button_asb_pvp_locked");

    /// <summary>
    /// The four getters take the same two arguments, so a panel that passes them unchanged gets
    /// button, title, description and cost title for the same kind of target.
    /// </summary>
    public GenericButtonContext GetArmadaButtonContext(FleetArmadaCategory category, bool isMtaNode) =>
        Choose(category, isMtaNode, _regularArmadaAttackButtonContext, _soloArmadaAttackButtonContext, _mtaArmadaAttackButtonContext);

    public LocaleTextContext GetArmadaTitle(FleetArmadaCategory category, bool isMtaNode) =>
        Choose(category, isMtaNode, _regularArmadaTitleContext, _soloArmadaTitleContext, _mtaNodeTitleContext);

    public LocaleTextContext GetArmadaInfoNoError(FleetArmadaCategory category, bool isMtaNode) =>
        Choose(category, isMtaNode, _regularArmadaInfoNoError, _soloArmadaInfoNoError, _mtaNodeInfoNoError);

    public LocaleTextContext GetArmadaCostContainerTitle(FleetArmadaCategory category, bool isMtaNode) =>
        Choose(category, isMtaNode, _regularArmadaCostContainerTitle, _soloArmadaCostContainerTitle, _mtaNodeCostContainerTitle);

    /// <summary>
    /// Solo is tested first, so isMtaNode doesn't count for it: Solo with true gives solo, another
    /// category gives node with true and regular with false. The three values share one type, so
    /// the compiler wouldn't notice two of them swapped; callers have to keep the order regular,
    /// solo, node.
    /// </summary>
    static T Choose<T>(FleetArmadaCategory category, bool isMtaNode, T regular, T solo, T node) => category == FleetArmadaCategory.Solo ? solo : isMtaNode ? node : regular;

    /// <summary>
    /// Makes a button with room for a label and a cost. Each call returns a new object, so no two
    /// fields share one.
    /// </summary>
    static GenericButtonContext Attack(string label) => new()
    {
        LayoutType = ButtonLayoutType.LabelAndCost, ButtonSize = ButtonSize.Medium, AppearanceType = ButtonAppearanceType.Help, OverrideLabelConfiguration = true,
        MainTextContext = new LocaleTextContext(label, Armadas), OverrideResourceConfiguration = true
    };

    /// <summary>
    /// Leaves layout, size and appearance as GenericButtonContext starts them. Only the label and
    /// the two override flags are set.
    /// </summary>
    static GenericButtonContext Action(string label, string category = Armadas) => new()
    {
        OverrideLabelConfiguration = true, MainTextContext = new LocaleTextContext(label, category), OverrideResourceConfiguration = true
    };
}
