namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What the player is asked before trying to improve a tech.</summary>
public class ForbiddenTechLocaleSettings : SettingsAsset
{
    public const string ForbiddenTechCategory = "forbidden_tech";

    [Stored] LocaleTextContext _confirmLevelUpTitle = Text("materials_disappear_popup_title");
    [Stored] LocaleTextContext _confirmLevelOrTierUpMessage = Text("materials_disappear_popup_message");
    [Stored] LocaleTextContext _confirmTierUpTitle = Text("materials_disappear_tier_up_popup_title");

    public LocaleTextContext ConfirmLevelUpTitle => _confirmLevelUpTitle;
    public LocaleTextContext ConfirmLevelOrTierUpMessage => _confirmLevelOrTierUpMessage;
    public LocaleTextContext ConfirmTierUpTitle => _confirmTierUpTitle;

    static LocaleTextContext Text(string identifier) => new(identifier, ForbiddenTechCategory) { OverrideBaseIdentifier = true };
}
