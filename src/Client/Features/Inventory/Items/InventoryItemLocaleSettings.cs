using System.Diagnostics.CodeAnalysis;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Vantro.UI.Components;

namespace Vantro.Orvex.Inventories;

/// <summary>What things of every kind are called, and how they are described. Most texts get the id of the thing; take a copy before you put it in.</summary>
public class InventoryItemLocaleSettings : SettingsAsset
{
    const string AssetPath = "Inventory/ItemTexts";

    static InventoryItemLocaleSettings? _sharedSettings;

    [Stored] LocaleTextContext _blueprintTypeLocale = Text("item_type_blueprint", "inventory");
    [Stored] LocaleTextContext _blueprintNameLocale = Text("blueprint_name_{0}", "blueprints");
    [Stored] LocaleTextContext _blueprintDescriptionLocale = Text("blueprint_description", "blueprints");
    [Stored] LocaleTextContext _componentTypeLocale = Text("item_type_component", "inventory");
    [Stored] LocaleTextContext _componentNameLocale = Text("component_name_{0}", "ship_components");
    [Stored] LocaleTextContext _componentShortNameLocale = Text("component_name_short_{0}", "ship_components");
    [Stored] LocaleTextContext _componentDescriptionLocale = Text("component_description_{0}", "ship_components");
    [Stored] LocaleTextContext _resourceTypeLocale = Text("item_type_resource", "inventory");
    [Stored] LocaleTextContext _resourceNameLocale = Text("resource_name_{0}", "materials");
    [Stored] LocaleTextContext _resourceShortNameLocale = Text("resource_name_short_{0}", "materials");
    [Stored] LocaleTextContext _resourceDescriptionLocale = Text("resource_description_{0}", "materials");
    [Stored] LocaleTextContext _resourceHiddenAmountLocale = Text("resource_hidden_amount", "inventory");
    [Stored] LocaleTextContext _resourceGetMoreLocale = Text("not_convert_source_{0}", "inventory");
    [Stored] LocaleTextContext _resourceGradeStars = Text("resource_grade_short", "inventory");
    [Stored] LocaleTextContext _resourceGradeFists = Text("resource_fist_short", "inventory");
    [Stored] LocaleTextContext _speedupTypeLocale = Text("item_type_speedup", "inventory");
    [Stored] LocaleTextContext _speedupRepairTypeLocale = Text("item_type_speedup_repair", "inventory");
    [Stored] LocaleTextContext _speedupAssignmentTypeLocale = Text("item_type_speedup_assignment", "inventory");
    [Stored] LocaleTextContext _shieldTypeLocale = Text("item_type_shield", "inventory");
    [Stored] LocaleTextContext _batchTypeLocale = Text("item_type_batch", "inventory");
    [Stored] LocaleTextContext _officerTypeLocale = Text("item_type_officer", "inventory");
    [Stored] LocaleTextContext _officerNameLocale = Text("officer_name_{0}", "officer_names");
    [Stored] LocaleTextContext _officerShortNameLocale = Text("officer_name_short_{0}", "officer_short_names");
    [Stored] LocaleTextContext _chestTypeLocale = Text("item_type_chest", "inventory");
    [Stored] LocaleTextContext _chestNameLocale = Text("chest_name_{0}", "chests");
    [Stored] LocaleTextContext _chestDescriptionLocale = Text("chest_description_{0}", "chests");
    [Stored] LocaleTextContext _missionNameLocale = Text("mission_name_in_chest_{0}", "missions");
    [Stored] LocaleTextContext _missionDescriptionLocale = Text("mission_description_in_chest_{0}", "missions");
    [Stored] LocaleTextContext _unlockPathNameLocale = Text("item_unlock_path", "inventory");
    [Stored] LocaleTextContext _unlockPathDescriptionLocale = Text("item_unlock_path_description", "inventory");

    /// <summary>Gets the kind of cosmetic.</summary>
    [Stored] LocaleTextContext _cosmeticTypeLocale = Text("cosmetic_type_{0}", "inventory");
    [Stored] LocaleTextContext _avatarNameTemplate = Text("avatar_name_{0}", "player_avatars");
    [Stored] LocaleTextContext _frameNameTemplate = Text("frame_name_{0}", "player_avatars");
    [Stored] LocaleTextContext _hailNameTemplate = Text("hail_{0}", "hailing_frequencies");

    /// <summary>A look bears the name of the project that brings it.</summary>
    [Stored] LocaleTextContext _shipLookNameTemplate = Text("research_project_name_{0}", "research");
    [Stored] LocaleTextContext _avatarDescriptionTemplate = Text("avatar_description", "inventory");
    [Stored] LocaleTextContext _frameDescriptionTemplate = Text("frame_description", "inventory");
    [Stored] LocaleTextContext _hailDescriptionTemplate = Text("greeting_description", "inventory");
    [Stored] LocaleTextContext _shipLookDescriptionTemplate = Text("ship_look_description", "inventory");

    /// <summary>Gets the kind of consumable.</summary>
    [Stored] LocaleTextContext _consumableTypeLocale = Text("consumable_type_{0}", "inventory");
    [Stored] LocaleTextContext _consumableNameLocale = Text("consumable_name_{0}", "consumables");
    [Stored] LocaleTextContext _consumableShortNameLocale = Text("consumable_name_short_{0}", "consumables");
    [Stored] LocaleTextContext _consumableDescriptionLocale = Text("consumable_description_{0}", "consumables");
    [Stored] LocaleTextContext _forbiddenTechNameLocale = Text("forbidden_tech_name_{0}", "forbidden_tech");
    [Stored] LocaleTextContext _forbiddenTechShortNameLocale = Text("forbidden_tech_name_short_{0}", "forbidden_tech");
    [Stored] LocaleTextContext _forbiddenTechDescriptionLocale = Text("forbidden_tech_description_{0}", "forbidden_tech");
    [Stored] LocaleTextContext _singleValueLabel = Text("shared_single_value", "shared_common");
    [Stored] GenericButtonContext _resourceGetMoreButtonContext = Button("inventory_get_more");
    [Stored] GenericButtonContext _openChestsButtonContext = Button("inventory_open_chests");
    [Stored(Optional = true)] NumberPresentationLocaleSettings? _numberPresentationLocaleSettings;

    /// <summary>What the button says that buys a thing.</summary>
    [Stored(Optional = true)] ActionLocaleSetting? _purchaseActionSettings;

    /// <summary>Those of content/resources/Inventory/ItemTexts.xml.</summary>
    public static InventoryItemLocaleSettings SharedSettings => _sharedSettings != null ? _sharedSettings
        : _sharedSettings = PackagedResources.Load<InventoryItemLocaleSettings>(AssetPath) is { } authored ? authored : Create<InventoryItemLocaleSettings>();

    public LocaleTextContext ResourceNameLocale => _resourceNameLocale;
    public LocaleTextContext SharedSingleLabel => _singleValueLabel;
    public LocaleTextContext ResourceDescriptionLocale => _resourceDescriptionLocale;

    /// <summary>In place of an amount that the player doesn't know yet.</summary>
    public LocaleTextContext ResourceHiddenAmountLocale => _resourceHiddenAmountLocale;

    /// <summary>How players come by a thing that money can't buy.</summary>
    public LocaleTextContext GetMoreLocale => _resourceGetMoreLocale;

    /// <param name="context">Is filled, or made. Stays as it is for what has no name.</param>
    public LocaleTextContext GetNameContext(InventoryItem? item, bool shortVersion, LocaleTextContext? context)
    {
        context ??= new LocaleTextContext();
        if (NameOf(item, shortVersion) is { } name)
            context.ValueCopy(name);
        return context;
    }

    /// <summary>What a package or a token holds, beside the name of its kind; null for all else.</summary>
    public LocaleTextContext? GetTypeSpecificLabelContext(InventoryItemType type, bool shortVersion) =>
        type is InventoryItemType.InventorySpeedup or InventoryItemType.InventoryResourceBatch or InventoryItemType.InventoryShield
            ? new LocaleTextContext(shortVersion ? _resourceShortNameLocale : _resourceNameLocale) : null;

    /// <summary>What kind of thing it is. A copy; null where that needs no words.</summary>
    public LocaleTextContext? GetTypeContext(InventoryItem? item) => item?.ClientSideType switch
    {
        InventoryItemType.InventoryComponent => new(_componentTypeLocale),
        InventoryItemType.InventoryBlueprint => new(_blueprintTypeLocale),
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => new(_chestTypeLocale),
        InventoryItemType.InventoryResource or InventoryItemType.InventoryWorker or InventoryItemType.InventoryUndefined => new(_resourceTypeLocale),
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => new(_officerTypeLocale),
        InventoryItemType.InventorySpeedup => new(SpeedupTypeOf(item)),
        InventoryItemType.InventoryResourceBatch => new(_batchTypeLocale),
        InventoryItemType.InventoryShield => new(_shieldTypeLocale),
        InventoryItemType.InventoryCosmetics when item.Cosmetic != null => new(_cosmeticTypeLocale) { IdentifierParameters = [(int)item.Cosmetic.Type] },
        InventoryItemType.InventoryConsumable when item.ConsumableSpec != null => new(_consumableTypeLocale) { IdentifierParameters = [(int)item.ConsumableSpec.ConsumableType] },
        _ => null
    };

    /// <summary>A copy; null for what needs no words.</summary>
    public LocaleTextContext? GetDescriptionContext(InventoryItem? item) => item?.ItemType switch
    {
        InventoryItemType.InventoryComponent => new(_componentDescriptionLocale),
        InventoryItemType.InventoryBlueprint => new(_blueprintDescriptionLocale),
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => new(_chestDescriptionLocale),
        InventoryItemType.InventoryResource or InventoryItemType.InventoryWorker or InventoryItemType.InventoryUndefined => new(_resourceDescriptionLocale),
        InventoryItemType.InventoryMissionAccess => new(_missionDescriptionLocale),
        InventoryItemType.InventoryConnectionUnlock => new(_unlockPathDescriptionLocale),
        InventoryItemType.InventoryConsumable => new(_consumableDescriptionLocale),
        InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard => new(_forbiddenTechDescriptionLocale),
        InventoryItemType.InventoryCosmetics when item.Cosmetic != null && GetCosmeticDescriptionContext(item.Cosmetic.Type) is { } description => new(description),
        _ => null
    };

    /// <summary>Null for a kind without a name.</summary>
    public LocaleTextContext? GetCosmeticNameContext(CosmeticType type) => type switch
    {
        CosmeticType.Avatar => _avatarNameTemplate,
        CosmeticType.Frame => _frameNameTemplate,
        CosmeticType.HailingFrequency => _hailNameTemplate,
        CosmeticType.ShipSkin => _shipLookNameTemplate,
        _ => null
    };

    /// <inheritdoc cref="GetCosmeticNameContext"/>
    public LocaleTextContext? GetCosmeticDescriptionContext(CosmeticType type) => type switch
    {
        CosmeticType.Avatar => _avatarDescriptionTemplate,
        CosmeticType.Frame => _frameDescriptionTemplate,
        CosmeticType.HailingFrequency => _hailDescriptionTemplate,
        CosmeticType.ShipSkin => _shipLookDescriptionTemplate,
        _ => null
    };

    public LocaleTextContext GetAmountContext(NumberPresentationStyle style, SignedNumberVariant signed) =>
        _numberPresentationLocaleSettings != null ? _numberPresentationLocaleSettings.GetContext(style, signed, false) : _singleValueLabel;

    /// <summary>As rich text names the colour.</summary>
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
    public LocaleTextContext CopyGradeContext(LocaleTextContext? target, ResourceSubtype subtype)
    {
        target ??= new LocaleTextContext();
        target.ValueCopy(subtype == ResourceSubtype.TerritoryCapture ? _resourceGradeFists : _resourceGradeStars);
        return target;
    }

    /// <summary>Those for all kinds of jobs are for repairs, too.</summary>
    LocaleTextContext SpeedupTypeOf(InventoryItem item) => item.ResourceSpec?.SpeedupParams?.SupportedJobs is not { Count: 1 } jobs ? _speedupTypeLocale
        : jobs[0] == JobType.RepairFleet ? _speedupRepairTypeLocale : jobs[0] == JobType.AwayAssignment ? _speedupAssignmentTypeLocale : _speedupTypeLocale;

    LocaleTextContext? NameOf(InventoryItem? item, bool isShort) => item?.ItemType switch
    {
        InventoryItemType.InventoryComponent => isShort ? _componentShortNameLocale : _componentNameLocale,
        InventoryItemType.InventoryBlueprint => _blueprintNameLocale,
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => _chestNameLocale,
        InventoryItemType.InventoryResource or InventoryItemType.InventoryWorker or InventoryItemType.InventoryUndefined => isShort ? _resourceShortNameLocale : _resourceNameLocale,
        InventoryItemType.InventoryMissionAccess => _missionNameLocale,
        InventoryItemType.InventoryConnectionUnlock => _unlockPathNameLocale,
        InventoryItemType.InventoryConsumable => isShort ? _consumableShortNameLocale : _consumableNameLocale,
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => isShort ? _officerShortNameLocale : _officerNameLocale,
        InventoryItemType.InventoryCosmetics => item.Cosmetic == null ? null : GetCosmeticNameContext(item.Cosmetic.Type),
        InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryForbiddenTechShard => isShort ? _forbiddenTechShortNameLocale : _forbiddenTechNameLocale,
        _ => null
    };

    static LocaleTextContext Text(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true };
    static GenericButtonContext Button(string identifier) => new() { OverrideLabelConfiguration = true, MainTextContext = Text(identifier, "inventory") };
}
