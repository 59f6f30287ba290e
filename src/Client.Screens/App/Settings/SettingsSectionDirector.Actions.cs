using System;

namespace Vantro.Orvex.GameSettings;

// What the buttons do, and what needs the player's word first because the game starts anew with it. A button forgets static functions.
public partial class SettingsSectionDirector
{
    static int GetLanguageIndex() => Math.Max(0, Array.IndexOf(SupportedLanguages, LanguageManager.Instance.SelectedLanguage.ToString()));

    static void TrySetLanguage(int index)
    {
        if (index == GetLanguageIndex())
            return;

        // Said in the new language, too, for whoever doesn't read the old one.
        var name = SupportedLanguages[index].ToLowerInvariant();
        Question("game_settings_changing_language", "game_settings_changing_language_message", () => SetLanguage(index),
            new LocaleTextContext(string.Format(LanguageKey, name), LanguageCategory), new LocaleTextContext($"game_settings_restart_in_{name}", GameSettingCategory)).ShowInTurn();
    }

    /// <summary>The server keeps it too, for what it writes to the player. An error is told by the one who handles all of them.</summary>
    static void SetLanguage(int index)
    {
        var language = Enum.Parse<Languages>(SupportedLanguages[index]);
        var waiting = ScreenManager.Await(canGiveUp: false);
        App.AccountSystem.Metadata.SetAccountLanguage(LocaleUtilities.GetLanguageCodeFromName(SupportedLanguages[index]), new CallbackContainer<int>(_ =>
        {
            LanguageManager.Instance.SelectedLanguage = language;
            App.Reload();
        }, _ => waiting.End()));
    }

    void OnQualityOptionSelected(int index)
    {
        if (index != (int)GameSettingsManager.QualitySetting.Get())
            PromptQualitySettingsChange(() => GameSettingsManager.QualitySetting.Set((QualityManagerSetting)index));
    }

    void OnResetButtonPressed()
    {
        if (GameSettingsManager.QualitySetting.IsOverridden)
            PromptQualitySettingsChange(ResetDefaultGraphicSettings);
        else
            ResetDefaultGraphicSettings();
    }

    void ResetDefaultGraphicSettings()
    {
        IUserSetting[] settings =
        [
            Settings.GetSetting<ShadowResolutionUserSetting>(), Settings.GetSetting<AnisotropicUserSetting>(), GameSettingsManager.QualitySetting,
            Settings.GetSetting<ResolutionUserSetting>(), Settings.GetSetting<FullscreenUserSetting>(), Settings.GetSetting<ShadowsUserSetting>(),
            Settings.GetSetting<AntialiasingUserSetting>(), Settings.GetSetting<TargetFPSUserSetting>()
        ];
        Array.ForEach(settings, setting => setting.RestoreDefault());
        RedrawScreen();
    }

    void OnResetKeysPressed()
    {
        var shortcuts = ShortcutsManager.Instance;
        if (shortcuts.HasChosenKeys)
            MessageBox.Show(Question("reset_keys_title", "reset_keys_text", shortcuts.ResetToDefaults));
    }

    static void PromptQualitySettingsChange(Action change) =>
        MessageBox.Show(Question("change_quality_settings_title", "change_quality_settings_and_restart", () =>
        {
            change();
            App.Reload();
        }));

    void ClearLocalisationCache() =>
        MessageBox.Show(Question("clear_localisation_cache_title", "clear_localisation_cache_and_restart", () =>
        {
            LanguageManager.ClearCache();
            App.Reload();
        }));

    void OnLegalButtonActivated() => MessageBoxContext.Message(
        new LocaleTextContext("game_settings_legal", GameSettingCategory), new LocaleTextContext("game_settings_legal_message", GameSettingCategory)).ShowInTurn();

    void OnDoNotSaleOrShareButtonActivated() => Popups.ShowDoNotSellOrSharePopup(
        new DoNotSellOrSharePopupContext(HalvaneServiceFactory.GetService<IDataSharingConsentProvider>()));

    /// <summary>Leads to the publisher, whose page deletes accounts.</summary>
    void OnAccountDeletionButtonActivated() => MessageBox.Show(Question("game_settings_account_deletion", "game_settings_account_deletion_message",
        () => App.OpenUrl(Settings.PlatformConfig?.FeaturesConfig?.AccountDeletionLink is { Length: > 0 } link ? link : SdkHosts.Pages + "/account")));

    static MessageBoxContext Question(string title, string description, Action onYes, params object[] parameters) => MessageBoxContext.Question(
        new LocaleTextContext(title, GameSettingCategory), new LocaleTextContext(description, GameSettingCategory, parameters), onYes);
}
