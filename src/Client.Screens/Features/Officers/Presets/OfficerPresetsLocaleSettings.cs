namespace Vantro.Orvex.OfficerPresets;

/// <summary>The texts about saved crews.</summary>
public class OfficerPresetsLocaleSettings : SettingsAsset
{
    const string Category = "officer_presets";

    [Stored] LocaleTextContext _infoTitle = new("officer_presets_title", Category);
    [Stored] LocaleTextContext _infoBody = new("officer_presets_info", Category);
    [Stored] MessageBoxContext _confirmApply = Question("officer_presets_call");
    [Stored] MessageBoxContext _confirmOverwrite = Question("officer_presets_replace", MessageBox.ButtonColorMode.BlueRed);
    [Stored] LocaleTextContext _presetLabel = new("officer_presets_place", Category);
    [Stored] LocaleTextContext _currentCrewLabel = new("officer_presets_now", Category);
    [Stored] LocaleTextContext _userPresetName = new("officer_presets_rename", Category);
    [Stored] LocaleTextContext _editPresetNamePlaceholding = new("officer_presets_rename_hint", Category);
    [Stored] LocaleTextContext _overwrittenName = new("officer_presets_named", Category);

    public LocaleTextContext InfoTitleContext => _infoTitle;
    public LocaleTextContext InfoBodyContext => _infoBody;

    /// <summary>Some of them serve elsewhere, or can't come.</summary>
    public MessageBoxContext ConfirmApplyMessageBoxContext => _confirmApply;
    public MessageBoxContext ConfirmOverwriteMessageBoxContext => _confirmOverwrite;

    /// <summary>Takes the place in the list, from 1 on.</summary>
    public LocaleTextContext PresetLabelTextContext => _presetLabel;
    public LocaleTextContext CurrentCrewLabelTextContext => _currentCrewLabel;
    public LocaleTextContext UserPresetNameContext => _userPresetName;
    public LocaleTextContext EditPresetNamePlaceholdingContext => _editPresetNamePlaceholding;

    /// <summary>Takes the name that the player gave.</summary>
    public LocaleTextContext OverwrittenNameContext => _overwrittenName;

    static MessageBoxContext Question(string key, MessageBox.ButtonColorMode colours = MessageBox.ButtonColorMode.Blue)
    {
        var question = MessageBoxContext.Message(new LocaleTextContext(key + "_title", Category), new LocaleTextContext(key + "_text", Category));
        (question.ButtonMode, question.ButtonColorMode) = (MessageBox.ButtonLayoutMode.OkCancel, colours);
        return question;
    }
}
