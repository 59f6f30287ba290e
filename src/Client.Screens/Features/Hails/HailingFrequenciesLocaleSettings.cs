namespace Vantro.Orvex.HailingFrequencies;

/// <summary>What greetings are called, and what the screens around them say.</summary>
public class HailingFrequenciesLocaleSettings : LocaleSettings
{
    const string HailingFrequenciesCategory = "hailing_frequencies";

    [Stored] LocaleTextContext _inventoryTitle = Text("hail_inventory_title");

    /// <summary>Why there are none yet; {0} is the level of Operations that brings them.</summary>
    [Stored] LocaleTextContext _inventoryInfoTooltipDescription = Text("hail_locked");
    [Stored] LocaleTextContext _popupNoItemsMessage = Text("hail_no_items");
    [Stored] LocaleTextContext _nameTemplate = Text("hail_{0}");

    /// <summary>Describes a greeting that the player hasn't won.</summary>
    [Stored] LocaleTextContext _widgetTooltipDescription = Text("hail_about_{0}");
    [Stored] LocaleTextContext _previewPopupDescription = Text("hail_about_{0}");
    [Stored] LocaleTextContext _previewPopupRarity = new("rarity_{0}", "inventory") { OverrideBaseIdentifier = true };

    public LocaleTextContext InventoryTitle => _inventoryTitle;
    public LocaleTextContext InventoryInfoTooltipDescription => _inventoryInfoTooltipDescription;
    public LocaleTextContext PopupNoItemsMessage => _popupNoItemsMessage;
    public LocaleTextContext NameTemplate => _nameTemplate;
    public LocaleTextContext WidgetTooltipDescription => _widgetTooltipDescription;
    public LocaleTextContext PreviewPopupDescription => _previewPopupDescription;
    public LocaleTextContext PreviewPopupRarity => _previewPopupRarity;

    /// <summary>The template's text for one greeting.</summary>
    public static LocaleTextContext Of(LocaleTextContext template, object id) => new(template) { IdentifierParameters = [id] };

    static LocaleTextContext Text(string identifier) => new(identifier, HailingFrequenciesCategory) { OverrideBaseIdentifier = true };
}
