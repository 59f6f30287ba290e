namespace Vantro.Orvex.Missions;

/// <summary>What the store of mission packs says, and who speaks for it.</summary>
public class SarnithLocaleSettings : LocaleSettings
{
    const string PlaceholderId = "placeholderID";
    const string PlaceholderCategory = "placeholderCategory";

    [Stored] LocaleTextContext _lockedDueToLevelTextContext = new("sarnith_locked", "shop") { OverrideBaseIdentifier = true };
    [Stored] LocaleTextContext _noMoreBundlesTextContext = new("shop_empty", "shop") { OverrideBaseIdentifier = true };
    [Stored] MessageBoxContext _infoMessageContext = null!;
    [Stored(Optional = true)] MessageBoxContext? _confirmPurchaseMessageBoxContext;
    [Stored] long _characterArtID;

    public MessageBoxContext InfoMessageContext => _infoMessageContext;
    public MessageBoxContext? ConfirmPurchaseMessageContext => _confirmPurchaseMessageBoxContext;
    public long CharacterArtID => _characterArtID;

    protected override bool GenerateIdsInternal(ref string message)
    {
        _lockedDueToLevelTextContext = new LocaleTextContext(PlaceholderId, PlaceholderCategory);
        _noMoreBundlesTextContext = new LocaleTextContext(PlaceholderId, PlaceholderCategory);
        message = "[SarnithLocaleSettings] GenerateIdsInternal text generation is successful";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "No need to export ID's";
        return false;
    }
}
