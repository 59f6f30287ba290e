/*
 * Chooses the localized text for an item's name, kind, description, grade or button, mostly by
 * switching on the item's type. The public getters take a text from the stored fields or from the
 * optional settings for missions, officers, avatars and numbers. Many pass it through Fill or
 * Copy, because the stored texts are shared by all callers; some members hand out the stored
 * object itself. SharedSettings gives the common instance, loaded or made at first use.
 * Identifiers contain {0} where an id belongs, and the caller usually puts that id into the copy
 * it got.
 */
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>
/// What things of every kind are called, and how they are described. Most texts get the id of the thing; take a copy before you put it in.
/// content/resources/Inventory/ItemTexts.xml says which of them our own content calls otherwise.
/// </summary>
public class InventoryItemLocaleSettings : SettingsAsset
{
    /// <summary>
    /// Each category is passed to Text beside an identifier. The categories don't follow the item
    /// types: materials serves resources, speedups, shields and unlock paths alike.
    /// </summary>
    const string MaterialsCategoryKey = "materials";
    const string BlueprintsCategoryKey = "blueprints";
    const string ComponentsCategoryKey = "ship_components";
    const string OfficersCategoryKey = "officers";
    const string OfficerNamesCategoryKey = "officer_names";
    const string OfficerShortNamesCategoryKey = "officer_short_names";
    const string SharedKey = "shared_common";
    const string BundleCategoryKey = "bundle";
    const string InventoryCategoryKey = "inventory";
    const string ResourcesMbCategoryKey = "resources_mb";
    const string ResourcesCategoryKey = "resources";
    const string ConsumablesCategoryKey = "consumables";
    const string ForbiddenTechCategoryKey = "forbidden_tech";
    const string AssetPath = "Inventory/ItemTexts";

    static InventoryItemLocaleSettings? _sharedSettings;

    [Stored] LocaleTextContext _blueprintTypeLocale = Text("blueprints_singular_label_caps", BlueprintsCategoryKey);
    /// <summary>
    /// {0} takes the id that the caller puts into IdentifierParameters: with LocaId 42 the
    /// identifier reads blueprint_name_42.
    /// </summary>
    [Stored] LocaleTextContext _blueprintNameLocale = Text("blueprint_name_{0}", BlueprintsCategoryKey);
    [Stored] LocaleTextContext _blueprintShortNameLocale = Text("blueprint_name_short_{0}", BlueprintsCategoryKey);
    [Stored] LocaleTextContext _blueprintDescriptionLocale = Text("blueprint_description_{0}", BlueprintsCategoryKey);
    [Stored] LocaleTextContext _componentTypeLocale = Text("component_singular_label_caps", ComponentsCategoryKey);
    [Stored] LocaleTextContext _componentNameLocale = Text("component_name_{0}", ComponentsCategoryKey);
    [Stored] LocaleTextContext _componentShortNameLocale = Text("component_name_short_{0}", ComponentsCategoryKey);
    [Stored] LocaleTextContext _componentDescriptionLocale = Text("component_description_{0}", ComponentsCategoryKey);
    /// <summary>
    /// Workers and undefined items are labelled as resources too, since GetTypeContext sends all
    /// three here.
    /// </summary>
    [Stored] LocaleTextContext _resourceTypeLocale = Text("resource_singular_label_caps", MaterialsCategoryKey);
    /// <summary>
    /// Serves more than resources: workers, batches and undefined items get their names here as
    /// well, and so do shields in tooltips. A new wording has to suit them all.
    /// </summary>
    [Stored] LocaleTextContext _resourceNameLocale = Text("resource_name_{0}", MaterialsCategoryKey);
    [Stored] LocaleTextContext _resourceShortNameLocale = Text("resource_name_short_{0}", MaterialsCategoryKey);
    /// <summary>
    /// Also describes shields, speedups and batches, but just in tooltips; GetDescriptionContext
    /// has nothing for those three and gives null.
    /// </summary>
    [Stored] LocaleTextContext _resourceDescriptionLocale = Text("resource_description_{0}", MaterialsCategoryKey);
    [Stored] LocaleTextContext _resourceHiddenAmountLocale = Text("resource_hidden_amount", MaterialsCategoryKey);
    [Stored] LocaleTextContext _resourceGetMoreLocale = Text("not_convert_source_{0}", ResourcesMbCategoryKey);
    /// <summary>
    /// Grades read as stars unless the subtype is TerritoryCapture, which gets the fists below.
    /// ResourceSubtype.None, which the info widget passes for items without resource data, thus
    /// gets stars.
    /// </summary>
    [Stored] LocaleTextContext _resourceGradeStars = Text("resource_grade_short", ResourcesCategoryKey);
    [Stored] LocaleTextContext _resourceGradeFists = Text("resource_fist_short", ResourcesCategoryKey);
    [Stored] LocaleTextContext _officerTypeLocale = Text("officer_type_caps", OfficersCategoryKey);
    /// <summary>
    /// Long and short names of officers lie in two different categories, so the choice between them
    /// has to swap the whole text and not just the identifier.
    /// </summary>
    [Stored] LocaleTextContext _officerNameLocale = Text("officer_name_{0}", OfficerNamesCategoryKey);
    [Stored] LocaleTextContext _officerShortNameLocale = Text("officer_name_short_{0}", OfficerShortNamesCategoryKey);

    /// <summary>Gets the name of the officer.</summary>
    [Stored] LocaleTextContext _officerShardNameLocale = Text("officer_shard_name", InventoryCategoryKey);
    [Stored] LocaleTextContext _singleValueLabel = Text("shared_single_value", SharedKey);
    /// <summary>
    /// Both lengths begin with the same identifier, so asking for the short version changes nothing
    /// until stored content gives one of them another text. The pair for stacks below works alike.
    /// </summary>
    [Stored] LocaleTextContext _chestNameLocale = Text("title_{0}", BundleCategoryKey);
    [Stored] LocaleTextContext _chestShortNameLocale = Text("title_{0}", BundleCategoryKey);
    [Stored] LocaleTextContext _lootChestStackNameLocale = Text("loot_chest_{0}", InventoryCategoryKey);
    [Stored] LocaleTextContext _lootChestStackShortNameLocale = Text("loot_chest_{0}", InventoryCategoryKey);
    /// <summary>
    /// Chests get it from both description getters, stacks only from GetTooltipDescriptionContext;
    /// outside tooltips a stack has no description.
    /// </summary>
    [Stored] LocaleTextContext _chestDescriptionLocale = Text("loot_chest_summary_{0}", InventoryCategoryKey);
    /// <summary>
    /// Used by GetAmountContext when there are no number settings. It is then returned as it is,
    /// whatever style or sign was asked for.
    /// </summary>
    [Stored] LocaleTextContext _fallbackNumberContext = new("single_value", "numbers");
    /// <summary>
    /// SpeedupTypeOf picks among these three by the jobs that a speedup supports; this one is the
    /// general case. GetTypeContext sees only the type and not the item, so it gives the general
    /// one for each speedup.
    /// </summary>
    [Stored] LocaleTextContext _speedupTypeLocale = Text("speedup_title", MaterialsCategoryKey);
    [Stored] LocaleTextContext _speedupRepairTypeLocale = Text("repair_speedup_title", MaterialsCategoryKey);
    [Stored] LocaleTextContext _speedupAssignmentTypeLocale = Text("assignment_speedup_title", MaterialsCategoryKey);
    [Stored] LocaleTextContext _speedupNameLocale = Text("speedup_title", MaterialsCategoryKey);
    /// <summary>
    /// GetNameContext uses the kind as the name of a shield, while GetTooltipNameContext takes the
    /// resource name, which is looked up by id.
    /// </summary>
    [Stored] LocaleTextContext _shieldTypeLocale = Text("shield_title", MaterialsCategoryKey);
    [Stored] LocaleTextContext _unlockPathNameLocale = Text("unlock_path", MaterialsCategoryKey);
    [Stored] LocaleTextContext _unlockPathTypeLocale = Text("unlock_path_header", MaterialsCategoryKey);
    [Stored] LocaleTextContext _unlockPathDescriptionLocale = Text("unlock_path_description", MaterialsCategoryKey);

    /// <summary>Gets the two stars.</summary>
    [Stored] LocaleTextContext _unlockPathStarsLocale = Text("path_reward_format", "entity");

    /// <summary>Gets the kind of cosmetic.</summary>
    [Stored] LocaleTextContext _cosmeticTypeLocale = Text("cosmetic_type_{0}", InventoryCategoryKey);

    /// <summary>Gets the kind of consumable.</summary>
    [Stored] LocaleTextContext _consumableTypeLocale = Text("consumable_type_{0}", ConsumablesCategoryKey);
    [Stored] LocaleTextContext _consumableNameLocale = Text("consumable_name_{0}", ConsumablesCategoryKey);
    [Stored] LocaleTextContext _consumableShortNameLocale = Text("consumable_name_short_{0}", ConsumablesCategoryKey);
    [Stored] LocaleTextContext _consumableDescriptionLocale = Text("consumable_description_{0}", ConsumablesCategoryKey);
    /// <summary>
    /// Shards of forbidden tech use the same names and descriptions as the tech itself.
    /// </summary>
    [Stored] LocaleTextContext _forbiddenTechNameLocale = Text("forbidden_tech_name_{0}", ForbiddenTechCategoryKey);
    [Stored] LocaleTextContext _forbiddenTechShortNameLocale = Text("forbidden_tech_name_short_{0}", ForbiddenTechCategoryKey);
    [Stored] LocaleTextContext _forbiddenTechDescriptionLocale = Text("forbidden_tech_description_{0}", ForbiddenTechCategoryKey);

    // Kinds and descriptions that only our own file has.
    [Stored(Optional = true)] LocaleTextContext? _chestTypeLocale;
    /// <summary>
    /// Optional fields such as this may be null. Copy passes the null on, so GetTypeContext answers
    /// null and callers must expect it.
    /// </summary>
    [Stored(Optional = true)] LocaleTextContext? _batchTypeLocale;
    [Stored(Optional = true)] LocaleTextContext? _missionTypeLocale;
    [Stored(Optional = true)] LocaleTextContext? _forbiddenTechTypeLocale;
    [Stored(Optional = true)] LocaleTextContext? _officerDescriptionLocale;
    [Stored(Optional = true)] LocaleTextContext? _officerShardDescriptionLocale;
    /// <summary>
    /// Without these templates the cosmetic getters fall back to a new, empty context and not to
    /// null, unlike the kinds above.
    /// </summary>
    [Stored(Optional = true)] LocaleTextContext? _hailNameTemplate;
    [Stored(Optional = true)] LocaleTextContext? _hailDescriptionTemplate;
    [Stored(Optional = true)] LocaleTextContext? _shipLookNameTemplate;
    [Stored(Optional = true)] LocaleTextContext? _shipLookDescriptionTemplate;
    /// <summary>
    /// Null leaves resources without a button, just as for a kind that GetButtonContext doesn't
    /// list. The stored object is handed out, not a copy.
    /// </summary>
    [Stored(Optional = true)] GenericButtonContext? _resourceGetMoreButtonContext;
    [Stored(Optional = true)] GenericButtonContext? _openChestsButtonContext;
    /// <summary>
    /// Null makes the guards in NameOf and GetDescriptionContext fail, so mission access falls to
    /// their last arm and has neither name nor description.
    /// </summary>
    [Stored(Optional = true)] MissionsLocaleSettings? _missionsLocaleSettings;
    [Stored(Optional = true)] OfficersLocaleSettings? _officersLocaleSettings;
    /// <summary>
    /// Covers avatars and frames; hails and ship skins have templates of their own above. When
    /// null, those two get an empty context.
    /// </summary>
    [Stored(Optional = true)] PlayerAvatarLocaleSettings? _avatarLocaleSettings;
    /// <summary>
    /// Decides number formats and colours. When null, amounts use _fallbackNumberContext and
    /// GetColourHash gives #FFFFFFFF.
    /// </summary>
    [Stored(Optional = true)] NumberPresentationLocaleSettings? _numberPresentationLocaleSettings;

    /// <summary>What the button says that buys a thing.</summary>
    [Stored(Optional = true)] ActionLocaleSetting? _purchaseActionSettings;

    /// <summary>
    /// The attribute lets null be assigned although the property isn't declared to return it; the
    /// setter then keeps the present instance.
    /// </summary>
    [AllowNull]
    public static InventoryItemLocaleSettings SharedSettings
    {
        // The first read loads the stored asset. If there is none, Create makes an instance that
        // has just the defaults of the fields above. Either is kept, so the load isn't tried
        // again.
        get => _sharedSettings != null ? _sharedSettings
            : _sharedSettings = PackagedResources.Load<InventoryItemLocaleSettings>(AssetPath) is { } authored ? authored : Create<InventoryItemLocaleSettings>();
        set => _sharedSettings = value != null ? value : _sharedSettings;
    }

    /// <summary>
    /// These properties return the stored objects themselves. An id written straight into one would
    /// show up in each other place that uses it, so callers have to copy first.
    /// </summary>
    public LocaleTextContext ResourceNameLocale => _resourceNameLocale;
    public LocaleTextContext SharedSingleLabel => _singleValueLabel;
    public LocaleTextContext ResourceDescriptionLocale => _resourceDescriptionLocale;

    /// <summary>Stands in place of an amount that the player doesn't know yet.</summary>
    public LocaleTextContext ResourceHiddenAmountLocale => _resourceHiddenAmountLocale;

    /// <summary>How players come by a thing that money can't buy.</summary>
    public LocaleTextContext GetMoreLocale => _resourceGetMoreLocale;

    /// <param name="context">Is filled, or made. Stays as it is for what has no name.</param>
    public LocaleTextContext GetNameContext(InventoryItem? item, bool shortVersion, LocaleTextContext? context) => Fill(context, item?.ClientSideType switch
    {
        InventoryItemType.InventorySpeedup => SpeedupTypeOf(item),
        InventoryItemType.InventoryShield => _shieldTypeLocale,
        { } type => NameOf(item, type, shortVersion),
        null => null
    });

    /// <summary>The name of an officer, also of one whose recommendations these are.</summary>
    public LocaleTextContext GetOfficerNameContext(bool shortVersion) => new(shortVersion ? _officerShortNameLocale : _officerNameLocale);

    /// <summary>Says of a token what it holds. What kind it is, the tooltip's description says.</summary>
    /// <inheritdoc cref="GetNameContext"/>
    public LocaleTextContext GetTooltipNameContext(InventoryItem? item, bool shortVersion, LocaleTextContext? context, bool useClientSideType) => TypeOf(item, useClientSideType) switch
    {
        InventoryItemType.InventorySpeedup => Fill(context, _speedupNameLocale),
        InventoryItemType.InventoryShield => Fill(context, shortVersion ? _resourceShortNameLocale : _resourceNameLocale),
        InventoryItemType.InventoryConnectionUnlock => new(_unlockPathNameLocale),
        InventoryItemType.InventoryOfficerShard => RecommendationsOf(item!),
        { } type => Fill(context, NameOf(item!, type, shortVersion)),
        null => Fill(context, null)
    };

    /// <summary>What a package or a token holds, beside the name of its kind; null for all else.</summary>
    public LocaleTextContext? GetTypeSpecificLabelContext(InventoryItemType type, bool shortVersion) =>
        type is InventoryItemType.InventorySpeedup or InventoryItemType.InventoryResourceBatch or InventoryItemType.InventoryShield
            ? new LocaleTextContext(shortVersion ? _resourceShortNameLocale : _resourceNameLocale) : null;

    /// <summary>What kind of thing it is. A copy; null where that needs no words.</summary>
    public LocaleTextContext? GetTypeContext(InventoryItemType type, bool plural) => plural ? null : Copy(type switch
    {
        InventoryItemType.InventoryComponent => _componentTypeLocale,
        InventoryItemType.InventoryBlueprint => _blueprintTypeLocale,
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => _chestTypeLocale,
        InventoryItemType.InventoryResource or InventoryItemType.InventoryWorker or InventoryItemType.InventoryUndefined => _resourceTypeLocale,
        InventoryItemType.InventoryMissionAccess => _missionTypeLocale,
        InventoryItemType.InventoryConnectionUnlock => _unlockPathTypeLocale,
        InventoryItemType.InventoryConsumable => _consumableTypeLocale,
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => _officerTypeLocale,
        InventoryItemType.InventoryCosmetics => _cosmeticTypeLocale,
        InventoryItemType.InventorySpeedup => _speedupTypeLocale,
        InventoryItemType.InventoryResourceBatch => _batchTypeLocale,
        InventoryItemType.InventoryShield => _shieldTypeLocale,
        InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard => _forbiddenTechTypeLocale,
        _ => null
    });

    /// <summary>What a thing is for. A copy; null for what needs no words.</summary>
    public LocaleTextContext? GetDescriptionContext(InventoryItem? item, bool shortVersion, bool useClientSideType) =>
        item == null ? new LocaleTextContext() : Copy(TypeOf(item, useClientSideType) switch
        {
            InventoryItemType.InventoryComponent => _componentDescriptionLocale,
            InventoryItemType.InventoryBlueprint => _blueprintDescriptionLocale,
            InventoryItemType.InventoryChest => _chestDescriptionLocale,
            InventoryItemType.InventoryResource or InventoryItemType.InventoryWorker or InventoryItemType.InventoryUndefined => _resourceDescriptionLocale,
            InventoryItemType.InventoryMissionAccess when _missionsLocaleSettings != null => _missionsLocaleSettings.DescriptionAsReward(item.RefId),
            InventoryItemType.InventoryConnectionUnlock => DescribeLane(item.RefId),
            InventoryItemType.InventoryConsumable => _consumableDescriptionLocale,
            InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard => _forbiddenTechDescriptionLocale,
            InventoryItemType.InventoryCosmetics => CosmeticOf(item, "description") is { } cosmetic ? GetCosmeticDescriptionContext(cosmetic.Type) : null,
            _ => null
        });

    /// <summary>Has words also for piles of crates, truces and people.</summary>
    /// <inheritdoc cref="GetDescriptionContext"/>
    public LocaleTextContext? GetTooltipDescriptionContext(InventoryItem? item, bool shortVersion, bool useClientSideType) => TypeOf(item, useClientSideType) switch
    {
        InventoryItemType.InventoryStack => new(_chestDescriptionLocale),
        InventoryItemType.InventoryShield or InventoryItemType.InventorySpeedup or InventoryItemType.InventoryResourceBatch => new(_resourceDescriptionLocale),
        InventoryItemType.InventoryOfficerShard => Copy(_officerShardDescriptionLocale),
        InventoryItemType.InventoryOfficer => Copy(_officerDescriptionLocale),
        _ => GetDescriptionContext(item, shortVersion, useClientSideType)
    };

    /// <summary>What an officer does, once it is known. Null for all else.</summary>
    public LocaleTextContext? GetOfficerTooltip(InventoryItem item, bool shortVersion) =>
        _officersLocaleSettings != null ? _officersLocaleSettings.DescribeInTooltip(item.Officer, shortVersion) : null;

    /// <summary>An empty one for a kind without a name.</summary>
    public LocaleTextContext GetCosmeticNameContext(CosmeticType type) => type switch
    {
        CosmeticType.Avatar when _avatarLocaleSettings != null => _avatarLocaleSettings.AvatarNameTemplate,
        CosmeticType.Frame when _avatarLocaleSettings != null => _avatarLocaleSettings.FrameNameTemplate,
        CosmeticType.HailingFrequency => _hailNameTemplate,
        CosmeticType.ShipSkin => _shipLookNameTemplate,
        _ => null
    } ?? new LocaleTextContext();

    /// <inheritdoc cref="GetCosmeticNameContext"/>
    public LocaleTextContext GetCosmeticDescriptionContext(CosmeticType type) => type switch
    {
        CosmeticType.Avatar when _avatarLocaleSettings != null => _avatarLocaleSettings.AvatarDescriptionTemplate,
        CosmeticType.Frame when _avatarLocaleSettings != null => _avatarLocaleSettings.FrameDescriptionTemplate,
        CosmeticType.HailingFrequency => _hailDescriptionTemplate,
        CosmeticType.ShipSkin => _shipLookDescriptionTemplate,
        _ => null
    } ?? new LocaleTextContext();

    public LocaleTextContext GetAmountContext(NumberPresentationStyle style, SignedNumberVariant signed) =>
        _numberPresentationLocaleSettings != null ? _numberPresentationLocaleSettings.GetContext(style, signed, false) : _fallbackNumberContext;

    /// <summary>The colour in the form that rich text takes.</summary>
    public string GetColourHash(NumberPresentationColourSign sign) => _numberPresentationLocaleSettings != null ? _numberPresentationLocaleSettings.GetColourHash(sign) : "#FFFFFFFF";

    /// <summary>Null for a kind without a button.</summary>
    public GenericButtonContext? GetButtonContext(InventoryItemType type) => type switch
    {
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => _openChestsButtonContext,
        InventoryItemType.InventoryResource => _resourceGetMoreButtonContext,
        _ => null
    };

    /// <summary>Things can only be bought; what else is done with them says their owner.</summary>
    public bool TryGetActionSettings(ActionType actionType, [NotNullWhen(true)] out ActionLocaleSetting? settings) =>
        (settings = actionType == ActionType.Purchase ? _purchaseActionSettings : null) != null;

    /// <summary>Gets the grade.</summary>
    public LocaleTextContext CopyGradeContext(LocaleTextContext? target, ResourceSubtype subtype) =>
        Fill(target, subtype == ResourceSubtype.TerritoryCapture ? _resourceGradeFists : _resourceGradeStars);

    /// <summary>Tokens that also shorten building are for everything.</summary>
    LocaleTextContext SpeedupTypeOf(InventoryItem item)
    {
        // Null jobs, from a missing spec or missing params, mean the general text. So does a job
        // besides repair and assignment: RepairFleet with some third job is general, RepairFleet
        // alone is repair, and repair with assignment is repair, since that is asked first. An
        // empty list matches nothing and ends as general.
        var jobs = item.ResourceSpec?.SpeedupParams?.SupportedJobs;
        return jobs == null || jobs.Any(static job => job is not (JobType.RepairFleet or JobType.AwayAssignment)) ? _speedupTypeLocale
            : jobs.Contains(JobType.RepairFleet) ? _speedupRepairTypeLocale : jobs.Contains(JobType.AwayAssignment) ? _speedupAssignmentTypeLocale : _speedupTypeLocale;
    }

    /// <summary>
    /// Returns mostly stored objects, so callers pass the result through Fill and don't write into
    /// it. Speedups and shields have no arm here and would give null; both name getters deal with
    /// them before they come here. Null for other kinds means that there is no name, and Fill then
    /// leaves the target as it was.
    /// </summary>
    LocaleTextContext? NameOf(InventoryItem item, InventoryItemType type, bool isShort) => type switch
    {
        InventoryItemType.InventoryComponent => isShort ? _componentShortNameLocale : _componentNameLocale,
        InventoryItemType.InventoryBlueprint => isShort ? _blueprintShortNameLocale : _blueprintNameLocale,
        InventoryItemType.InventoryChest => isShort ? _chestShortNameLocale : _chestNameLocale,
        InventoryItemType.InventoryStack => isShort ? _lootChestStackShortNameLocale : _lootChestStackNameLocale,
        InventoryItemType.InventoryResource or InventoryItemType.InventoryWorker or InventoryItemType.InventoryResourceBatch or InventoryItemType.InventoryUndefined =>
            isShort ? _resourceShortNameLocale : _resourceNameLocale,
        InventoryItemType.InventoryMissionAccess when _missionsLocaleSettings != null => _missionsLocaleSettings.TitleAsReward(item.RefId),
        InventoryItemType.InventoryConnectionUnlock => _unlockPathNameLocale,
        InventoryItemType.InventoryConsumable => isShort ? _consumableShortNameLocale : _consumableNameLocale,
        InventoryItemType.InventoryOfficerShard => RecommendationsOf(item, isShort),
        InventoryItemType.InventoryOfficer => isShort ? _officerShortNameLocale : _officerNameLocale,
        InventoryItemType.InventoryCosmetics => CosmeticOf(item, "name") is { } cosmetic ? GetCosmeticNameContext(cosmetic.Type) : null,
        InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard => isShort ? _forbiddenTechShortNameLocale : _forbiddenTechNameLocale,
        _ => null
    };

    /// <summary>
    /// Nests two texts: the officer's name, with the id, becomes the text parameter of the shard's
    /// text. The id must go into the inner one, as the outer identifier has no {0}. Without IdRefs
    /// it is 0, which gives officer_name_0.
    /// </summary>
    LocaleTextContext RecommendationsOf(InventoryItem item, bool isShort = false) =>
        new(_officerShardNameLocale) { TextParameters = [new LocaleTextContext(isShort ? _officerShortNameLocale : _officerNameLocale) { IdentifierParameters = [item.IdRefs?.LocaId ?? 0] }] };

    /// <summary>Says from which star to which it leads, where that is known.</summary>
    LocaleTextContext DescribeLane(long lane)
    {
        // The lane is an index into the galaxy's source ids. With 5 of them, 0 to 4 are valid; -1,
        // 5 or a missing galaxy gives the general description. The check also bounds the lane
        // before it is cast to int.
        if (GalaxyNode.Galaxy is not { } galaxy || lane < 0 || lane >= galaxy.SourceIds.Count)
            return _unlockPathDescriptionLocale;

        var connection = new GalaxyNodeConnection((int)lane);
        // A new context keeps the star names out of the shared text. They go in already localized,
        // so no id is left for the caller to add.
        return new(_unlockPathStarsLocale) { TextParameters = [NameOf(connection.SourceNode), NameOf(connection.DestinationNode)] };

        // Hides the outer NameOf within DescribeLane. It needs no item, just the translation id of
        // the star: 12 gives title_12 in the entity category.
        static string NameOf(GalaxyNode star) =>
            LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [star.TranslationId], OverrideBaseIdentifier = true }, false, false);
    }

    /// <summary>
    /// An item carries two types, and the flag decides which of them picks the texts. A null item
    /// gives a null type, which ends in the callers' null or default arm.
    /// </summary>
    static InventoryItemType? TypeOf(InventoryItem? item, bool isClientSide) => isClientSide ? item?.ClientSideType : item?.ItemType;

    /// <summary>
    /// A missing cosmetic is logged as an error and null is still returned; callers then go without
    /// a text instead of failing. The wanted argument only completes the message.
    /// </summary>
    static Cosmetic? CosmeticOf(InventoryItem item, string wanted)
    {
        if (item.Cosmetic == null)
            Debug.LogErrorFormat((int)OrvexLogGroups.Inventory, "Cannot get cosmetic item {0} context as cosmetic object is null", wanted);
        return item.Cosmetic;
    }

    /// <summary>
    /// Copies the values of source into target, so the stored text stays untouched when the caller
    /// adds an id. Passing the same target again saves a new object each time. The result is never
    /// null: no target gives a new one, and no source leaves the target's present contents.
    /// </summary>
    static LocaleTextContext Fill(LocaleTextContext? target, LocaleTextContext? source)
    {
        target ??= new LocaleTextContext();
        if (source != null)
            target.ValueCopy(source);
        return target;
    }

    /// <summary>
    /// Differs from Fill in passing null through, which is how optional texts become a null answer.
    /// </summary>
    static LocaleTextContext? Copy(LocaleTextContext? text) => text == null ? null : new(text);

    /// <summary>
    /// Static, because field initializers can't call instance methods. It sets
    /// OverrideBaseIdentifier on each text it makes; _fallbackNumberContext is made without it.
    /// </summary>
    static LocaleTextContext Text(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true };
}
