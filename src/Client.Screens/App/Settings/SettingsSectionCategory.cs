namespace Vantro.Orvex.GameSettings;

/// <summary>Where the settings screen can open.</summary>
public enum SettingsSectionCategory
{
    GeneralSettings, LanguageSettings, NotificationSettings, LegalHelp, GraphicsSettings, KeyBindings
}
