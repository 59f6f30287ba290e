/*
 * Keeps text templates about officers as stored settings, with defaults built in the field
 * initializers, and hands them out through properties and selecting methods. What comes out is the
 * stored object itself, shared by whoever asks, so ids and numbers belong in a copy;
 * DescribeInTooltip and Describe make such copies. Lookups that find nothing answer null or false,
 * so callers have to be ready for a missing text.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Officers;

/// <summary>The texts about officers. A widget copies the one that it needs and fills in the ids.</summary>
public class OfficersLocaleSettings : SettingsAsset
{
    public const string OfficersCategory = "officers";
    /// <summary>
    /// OfficerUtils builds its own long-name template on this category, with the same identifier as
    /// _officerFullName. A change of category here reaches both, but a changed identifier has to be
    /// made in both places.
    /// </summary>
    public const string OfficerNamesCategory = "officer_names";
    public const string OfficerShortNamesCategory = "officer_short_names";
    public const string FleetManagementCategory = "fleet_management";
    public const string OfficerAbilitiesCategory = "officer_buffs";

    [Stored] LocaleTextContext _officerShortName = Text("officer_name_short_{0}", OfficerShortNamesCategory);
    [Stored] LocaleTextContext _officerFullName = Text("officer_name_{0}", OfficerNamesCategory);
    [Stored] LocaleTextContext _officerDescription = Text("officer_desc_{0}", OfficersCategory);
    [Stored] LocaleTextContext _tooltipDescription = Text("officer_tooltip_description_{0}", OfficersCategory);
    [Stored] LocaleTextContext _tooltipShortDescription = Text("officer_tooltip_description_short_{0}", OfficersCategory);
    /// <summary>
    /// Comes from the plain constructor, so OverrideBaseIdentifier is not set here as it is for the
    /// neighbours made by Text.
    /// </summary>
    [Stored] LocaleTextContext _officerRankTemplate = new("officer_rank_{0}", OfficersCategory);
    [Stored] LocaleTextContext _traitMaxLevelTextContext = Text("fleet_officer_level", OfficersCategory);
    [Stored] LocaleTextContext _traitUpgradableTextContext = Text("officer_level", OfficersCategory);
    [Stored] LocaleTextContext _npcName = Text("title_{0}", "entity");
    [Stored] LocaleTextContext _npcTooltipDescription = Text("narrative_{0}", "entity");
    [Stored] LocaleTextContext _synergyGroup = Text("fleet_officer_synergy_group_{0}", OfficersCategory);

    /// <summary>What an officer does as a captain, on the bridge, and below deck.</summary>
    [Stored]
    LocaleTextContext[] _officerAbilitiesTitles =
    [
        Text("fleet_management_captain_ability_title", FleetManagementCategory),
        Text("fleet_management_secondary_ability_title", FleetManagementCategory),
        Text("fleet_management_below_ability_title", FleetManagementCategory)
    ];

    [Stored] LocaleTextContext _officerAbilityName = Text("officer_ability_name_{0}", OfficerAbilitiesCategory);
    /// <summary>
    /// Made by Exact, with TruncateDecimals off, so that a value such as 0.5 filled in by Describe
    /// is not cut to 0.
    /// </summary>
    [Stored] LocaleTextContext _officerAbilityShortDescription = Exact("officer_ability_short_desc_{0}");
    [Stored] LocaleTextContext _officerAbilityLongDescription = Exact("officer_ability_desc_{0}");
    /// <summary>
    /// This and the next three may be null; TryGetActionSettings then answers false, just as for an
    /// action it has no case for.
    /// </summary>
    [Stored(Optional = true)] ActionLocaleSetting? _promoteActionSettings;
    [Stored(Optional = true)] ActionLocaleSetting? _levelupActionSettings;
    [Stored(Optional = true)] ActionLocaleSetting? _purchaseActionSettings;
    [Stored(Optional = true)] ActionLocaleSetting? _manageActionSettings;

    public LocaleTextContext OfficerShortName => _officerShortName;
    public LocaleTextContext OfficerFullName => _officerFullName;
    public LocaleTextContext OfficerDescription => _officerDescription;
    public LocaleTextContext TooltipDescription => _tooltipDescription;
    public LocaleTextContext ShortTooltipDescription => _tooltipShortDescription;
    public LocaleTextContext OfficerRankTemplate => _officerRankTemplate;

    /// <summary>Takes the level.</summary>
    public LocaleTextContext TraitMaxLevelTextContext => _traitMaxLevelTextContext;

    /// <summary>Takes the level and the highest one.</summary>
    public LocaleTextContext TraitUpgradableTextContext => _traitUpgradableTextContext;
    public LocaleTextContext NpcName => _npcName;
    public LocaleTextContext NpcTooltipDescription => _npcTooltipDescription;
    public LocaleTextContext SynergyGroup => _synergyGroup;
    public LocaleTextContext AbilityName => _officerAbilityName;
    public LocaleTextContext AbilityShortDescription => _officerAbilityShortDescription;
    public LocaleTextContext AbilityFullDescription => _officerAbilityLongDescription;

    /// <summary>
    /// The result is the shared template with its {0} still open; copy it before putting an id into
    /// IdentifierParameters.
    /// </summary>
    public LocaleTextContext GetOfficerName(bool fullName) => fullName ? _officerFullName : _officerShortName;
    public LocaleTextContext GetTooltipDescription(bool useShort) => useShort ? _tooltipShortDescription : _tooltipDescription;

    /// <summary>What the officer does as a captain and on the bridge. Null while nobody knows.</summary>
    public LocaleTextContext? DescribeInTooltip(Officer? officer, bool useShort) =>
        officer is not { CaptainsManeuver: { } maneuver, OfficerAbility: { } ability } || officer.GetTooltipDescriptionParams() is not { } numbers ? null
        : new LocaleTextContext(GetTooltipDescription(useShort)) { IdentifierParameters = [officer.Spec.IdRefs.LocaId], TextParameters = [.. numbers, Describe(maneuver), Describe(ability)] };

    /// <summary>
    /// Fills a copy, so the shared template keeps no ability's numbers. The parameters have a fixed
    /// order, value before chance. DescribeInTooltip puts the results after the officer's own
    /// numbers: with two of those, the manoeuvre lands at index 2 and the other ability at 3.
    /// </summary>
    LocaleTextContext Describe(IBuffData ability) => new(AbilityShortDescription) { IdentifierParameters = [ability.LocaId], TextParameters = [(float)ability.Value, ability.Chance] };

    /// <summary>Null for what is no kind of ability.</summary>
    public LocaleTextContext? GetAbilityTitle(int abilityId) => abilityId >= 0 && abilityId < _officerAbilitiesTitles.Length ? _officerAbilitiesTitles[abilityId] : null;

    public LocaleTextContext GetAbilityDescription(bool fullDescription) => fullDescription ? _officerAbilityLongDescription : _officerAbilityShortDescription;

    /// <summary>
    /// The switch result is assigned and compared with null in one expression, so true guarantees a
    /// result. An action outside the four cases and one whose optional setting is empty both give
    /// false.
    /// </summary>
    public bool TryGetActionSettings(ActionType actionType, [NotNullWhen(true)] out ActionLocaleSetting? result) => (result = actionType.Value switch
    {
        ActionType.Values.Promote => _promoteActionSettings,
        ActionType.Values.Upgrade => _levelupActionSettings,
        ActionType.Values.Purchase => _purchaseActionSettings,
        ActionType.Values.Manage => _manageActionSettings,
        _ => null
    }) != null;

    /// <summary>
    /// The {0} in an identifier is filled from IdentifierParameters: an id of 7 turns
    /// officer_name_{0} into officer_name_7. Identifiers without it, such as officer_level, need
    /// text parameters only.
    /// </summary>
    static LocaleTextContext Text(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true };

    /// <summary>A text whose numbers keep their decimals: it says how many it shows.</summary>
    static LocaleTextContext Exact(string identifier) =>
        new(identifier, OfficerAbilitiesCategory) { OverrideBaseIdentifier = true, OverrideNumberSettings = true, TruncateDecimals = false, UseCultureVariant = true };
}
