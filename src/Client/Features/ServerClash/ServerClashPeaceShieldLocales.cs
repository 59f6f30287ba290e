namespace Vantro.Orvex.ServerClash;

/// <summary>Why stations in contested systems have no shield while servers clash.</summary>
public class ServerClashPeaceShieldLocales : SettingsAsset
{
    const string Category = "server_clash";

    [Stored] LocaleTextContext _loseShieldRelocatePopupTitleContext = new("lose_shield_relocate_popup_title", Category);
    [Stored] LocaleTextContext _loseShieldRelocatePopupDescriptionContext = new("lose_shield_relocate_popup_description", Category);
    [Stored] LocaleTextContext _loseShieldSoonPopupDescriptionContext = new("lose_shield_soon_popup_description", Category);
    [Stored] LocaleTextContext _canNotUseShieldDuringKvkPopupTitleContext = new("cannot_use_shield_during_kvk_error_title", Category);
    [Stored] LocaleTextContext _canNotUseShieldDuringKvkPopupDescriptionContext = new("cannot_use_shield_during_kvk_error_description", Category);

    public LocaleTextContext LoseShieldRelocatePopupTitleContext => _loseShieldRelocatePopupTitleContext;

    /// <summary>Gets the level of the system from which on shields fall.</summary>
    public LocaleTextContext LoseShieldRelocatePopupDescriptionContext => _loseShieldRelocatePopupDescriptionContext;

    /// <summary>Gets that level, too, and how long it is until they clash.</summary>
    public LocaleTextContext LoseShieldSoonPopupDescriptionContext => _loseShieldSoonPopupDescriptionContext;
    public LocaleTextContext CanNotUseShieldDuringKvkPopupTitleContext => _canNotUseShieldDuringKvkPopupTitleContext;

    /// <inheritdoc cref="LoseShieldRelocatePopupDescriptionContext"/>
    public LocaleTextContext CanNotUseShieldDuringKvkPopupDescriptionContext => _canNotUseShieldDuringKvkPopupDescriptionContext;
}
