#nullable enable
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>What things of every kind are called, and how they are described.</summary>
public class InventoryItemLocaleSettings : SettingsAsset
{
    static InventoryItemLocaleSettings? _sharedSettings;

    [Stored] LocaleTextContext _blueprintNameLocale = Text("blueprint_name_{0}", "blueprints");
    [Stored] LocaleTextContext _componentNameLocale = Text("component_name_{0}", "ship_components");
    [Stored] LocaleTextContext _componentShortNameLocale = Text("component_name_short_{0}", "ship_components");
    [Stored] LocaleTextContext _componentDescriptionLocale = Text("component_description_{0}", "ship_components");
    [Stored] LocaleTextContext _resourceNameLocale = Text("resource_name_{0}", "materials");
    [Stored] LocaleTextContext _resourceShortNameLocale = Text("resource_name_short_{0}", "materials");
    [Stored] LocaleTextContext _resourceDescriptionLocale = Text("resource_description_{0}", "materials");
    [Stored] LocaleTextContext _resourceGetMoreLocale = Text("not_convert_source_{0}", "inventory");
    [Stored] LocaleTextContext _resourceGradeStars = Text("resource_grade_short", "inventory");
    [Stored] LocaleTextContext _resourceGradeFists = Text("resource_fist_short", "inventory");
    [Stored] LocaleTextContext _officerNameLocale = Text("officer_name_{0}", "officer_names");
    [Stored] LocaleTextContext _officerShortNameLocale = Text("officer_name_short_{0}", "officer_short_names");
    [Stored] LocaleTextContext _chestNameLocale = Text("chest_name_{0}", "chests");
    [Stored] LocaleTextContext _chestDescriptionLocale = Text("chest_description_{0}", "chests");
    [Stored] LocaleTextContext _consumableNameLocale = Text("consumable_name_{0}", "consumables");
    [Stored] LocaleTextContext _consumableShortNameLocale = Text("consumable_name_short_{0}", "consumables");
    [Stored] LocaleTextContext _consumableDescriptionLocale = Text("consumable_description_{0}", "consumables");
    [Stored] GenericButtonContext _resourceGetMoreButtonContext = Button("inventory_get_more");
    [Stored] GenericButtonContext _openChestsButtonContext = Button("inventory_open_chests");

    /// <summary>The first that is loaded.</summary>
    public static InventoryItemLocaleSettings SharedSettings => _sharedSettings != null ? _sharedSettings : _sharedSettings = Create<InventoryItemLocaleSettings>();

    public LocaleTextContext ResourceNameLocale => _resourceNameLocale;
    public LocaleTextContext ResourceDescriptionLocale => _resourceDescriptionLocale;

    /// <summary>How players come by a thing that money can't buy.</summary>
    public LocaleTextContext GetMoreLocale => _resourceGetMoreLocale;

    protected override void OnEnabled()
    {
        if (_sharedSettings == null)
            _sharedSettings = this;
    }

    /// <summary>The id of the thing is still to be put in.</summary>
    /// <param name="context">Is filled, or made. Stays as it is for what has no name.</param>
    public LocaleTextContext GetNameContext(InventoryItem? item, bool shortVersion, LocaleTextContext? context)
    {
        context ??= new LocaleTextContext();
        if (NameOf(item, shortVersion) is { } name)
            context.ValueCopy(name);
        return context;
    }

    /// <summary>A copy; null for what needs no words.</summary>
    public LocaleTextContext? GetDescriptionContext(InventoryItem? item) => item?.ItemType switch
    {
        InventoryItemType.InventoryComponent => new LocaleTextContext(_componentDescriptionLocale),
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => new LocaleTextContext(_chestDescriptionLocale),
        InventoryItemType.InventoryResource or InventoryItemType.InventoryWorker or InventoryItemType.InventoryUndefined => new LocaleTextContext(_resourceDescriptionLocale),
        InventoryItemType.InventoryConsumable => new LocaleTextContext(_consumableDescriptionLocale),
        _ => null
    };

    /// <summary>Null for a kind without a button.</summary>
    public GenericButtonContext? GetButtonContext(InventoryItemType type) => type switch
    {
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => _openChestsButtonContext,
        InventoryItemType.InventoryResource => _resourceGetMoreButtonContext,
        _ => null
    };

    /// <summary>Gets the grade.</summary>
    public LocaleTextContext CopyGradeContext(LocaleTextContext? target, ResourceSubtype subtype)
    {
        target ??= new LocaleTextContext();
        target.ValueCopy(subtype == ResourceSubtype.TerritoryCapture ? _resourceGradeFists : _resourceGradeStars);
        return target;
    }

    LocaleTextContext? NameOf(InventoryItem? item, bool isShort) => item?.ItemType switch
    {
        InventoryItemType.InventoryComponent => isShort ? _componentShortNameLocale : _componentNameLocale,
        InventoryItemType.InventoryBlueprint => _blueprintNameLocale,
        InventoryItemType.InventoryChest or InventoryItemType.InventoryStack => _chestNameLocale,
        InventoryItemType.InventoryResource or InventoryItemType.InventoryWorker or InventoryItemType.InventoryUndefined => isShort ? _resourceShortNameLocale : _resourceNameLocale,
        InventoryItemType.InventoryConsumable => isShort ? _consumableShortNameLocale : _consumableNameLocale,
        InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard => isShort ? _officerShortNameLocale : _officerNameLocale,
        _ => null
    };

    static LocaleTextContext Text(string identifier, string category) => new(identifier, category) { OverrideBaseIdentifier = true };
    static GenericButtonContext Button(string identifier) => new() { OverrideLabelConfiguration = true, MainTextContext = Text(identifier, "inventory") };
}
