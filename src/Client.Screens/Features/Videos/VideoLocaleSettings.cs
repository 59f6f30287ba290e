namespace Vantro.Orvex.Videos;

/// <summary>What the player reads when a film can't be had.</summary>
public class VideoLocaleSettings : SettingsAsset
{
    const string Category = "utility";

    [Stored] LocaleTextContext _urlLoadErrorTitle = new("connection_check_title", Category);
    [Stored] LocaleTextContext _urlLoadErrorTitleDescription = new("url_data_failed_message", Category);

    public LocaleTextContext UrlLoadErrorTitleLocale => _urlLoadErrorTitle;
    public LocaleTextContext UrlLoadErrorTitleDescriptionLocale => _urlLoadErrorTitleDescription;
}
