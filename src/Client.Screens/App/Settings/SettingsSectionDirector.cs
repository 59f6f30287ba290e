using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.GameSettings;

/// <summary>
/// The settings screen. Its rows are made anew each time; they hold no values, but ask those who own them and hand changes back.
/// </summary>
public partial class SettingsSectionDirector : SectionDirectorLoadAndShow
{
    const string GameSettingCategory = "game_settings";
    const string LanguageCategory = "shared_common";
    const string LanguageKey = "shared_language_{0}";
    const string CopyKey = "game_settings_button_2";
    const int _lowestScreenHeight = 768;

    static readonly string[] SupportedLanguages = Enum.GetNames<Languages>();
    static readonly int[] _antiAliasingValues = [0, 2, 4, 8];
    static readonly TargetFPS[] FrameRates = [TargetFPS.FPS30, TargetFPS.FPS60, TargetFPS.Uncapped];
    static readonly FullScreenMode[] _fullScreenModeOptionIndex = [FullScreenMode.ExclusiveFullScreen, FullScreenMode.FullScreenWindow, FullScreenMode.Windowed];

    readonly Dictionary<SettingsSectionCategory, CategoryOptionContext> _optionContextByCategory = new();

    [Stored] LoadAndShowConflictPanel _conflictPanelLAS;

    static GameSettingsManager Settings => GameSettingsManager.Instance;
    static UIManager Popups => UIManager.Instance;
    static HailingFrequenciesManager Hails => HailingFrequenciesManager.Instance;
    static OrvexApp App => Hub.App;

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        _optionContextByCategory.Clear();
        var settings = new SettingsContext("game_settings_title", GameSettingCategory);
        AddGeneral(settings, AddCategory(settings, SettingsSectionCategory.GeneralSettings, 0, "game_settings_general_holds"));
        AddGraphics(settings, AddCategory(settings, SettingsSectionCategory.GraphicsSettings, 5, "game_settings_graphics_holds"));
        AddLanguages(settings, AddCategory(settings, SettingsSectionCategory.LanguageSettings, 1));
        settings.AddToggle(AddCategory(settings, SettingsSectionCategory.NotificationSettings, 2, "game_settings_notifications_holds"), "game_settings_option_4",
            () => PushNotificationManager.LocalNotificationsEnabled, isOn => PushNotificationManager.LocalNotificationsEnabled = isOn);
        AddKeys(settings, AddCategory(settings, SettingsSectionCategory.KeyBindings, 6, "game_settings_keys_holds"));
        if (GatewayManager.Instance.IsServerTransferAvailable() && GatewayManager.Instance.GameInfo?.Product.HomeInstance is { } home)
        {
            settings.AddUniverseTransferSectionSwitch("game_settings_category_4", ServerTransferManager.NameOf(home.Id), ServerTransferManager.RegionOf(home.Region.Num));
        }

        AddLegalHelp(settings, AddCategory(settings, SettingsSectionCategory.LegalHelp, 3, "game_settings_legal_holds"));
        return settings;
    }

    /// <summary>What can be chosen before the game has begun. The rest belongs to whoever plays already.</summary>
    public static SettingsContext MakeFirstSettings()
    {
        var settings = new SettingsContext("game_settings_title", GameSettingCategory);
        AddLanguages(settings, settings.AddCategory("game_settings_category_1", "game_settings_category_title_1", null)!);
        AddSound(settings, settings.RootOption);
        return settings;
    }

    /// <summary>Whoever opens the section may name a category, by itself or by its place.</summary>
    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        var settings = (SettingsContext)_context!;
        settings.StartOption = storage.LastTriggerArgs switch
        {
            long place => settings.RootOption.Children.ElementAtOrDefault((int)place) as ContainerOptionContext,
            SettingsSectionCategory category => _optionContextByCategory.GetValueOrDefault(category),
            _ => null
        };
        return Say(CheckFeedback.Ok, ref answer);
    }

    /// <summary>Changed settings work at once, so the player would take them for saved.</summary>
    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!Preferences.Save())
            Popups.ShowTransientBox("game_settings_not_kept", GameSettingCategory);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    CategoryOptionContext AddCategory(SettingsContext settings, SettingsSectionCategory category, int number, string? holds = null)
    {
        var added = _optionContextByCategory[category] = settings.AddCategory($"game_settings_category_{number}", $"game_settings_category_title_{number}", null)!;
        if (holds != null)
            SayBeside(added, holds);
        return added;
    }

    static void AddLanguages(SettingsContext settings, CategoryOptionContext languages)
    {
        // Whoever can't read the language that is on finds the way to their own.
        SayBeside(languages, "game_settings_language_in_all");
        settings.AddSelection(languages, LanguageKey, SupportedLanguages, GetLanguageIndex, static index => TrySetLanguage(index), LanguageCategory);
    }

    static void SayBeside(CategoryOptionContext category, string words) =>
        category.ValueContext = new LocaleTextContext(words, GameSettingCategory) { OverrideBaseIdentifier = true };

    static void AddSound(SettingsContext settings, ContainerOptionContext parent)
    {
        settings.AddToggle(parent, "game_settings_option_1", () => !MusicController.Instance.Mute, isOn => MusicController.Instance.Mute = !isOn);
        settings.AddToggle(parent, "game_settings_option_2", () => !SFXController.Instance.Mute, isOn => SFXController.Instance.Mute = !isOn);
    }

    void AddGeneral(SettingsContext settings, CategoryOptionContext general)
    {
        AddCopied("game_settings_option_0", () => GameManager.Instance.GetUserId() ?? "");
        AddCopied("game_settings_option_18", Versioning.GetGameVersion);
        AddIdentity(settings, general);
        AddGooglePlay(settings, general);
        AddSound(settings, general);
        settings.AddToggle(general, "game_settings_option_10", () => MissionManager.Instance.AllowMissionDialogueOnLogin,
            isOn => MissionManager.Instance.AllowMissionDialogueOnLogin = isOn);
        settings.AddToggle(general, "game_settings_option_11", () => ShopSceneManager.Instance.IsHardCurrencySpendConfirmationOn,
            isOn => ShopSceneManager.Instance.IsHardCurrencySpendConfirmationOn = isOn);
        if (GameSettingsManager.QualitySetting.Get() == QualityManagerSetting.HD)
            settings.AddToggle(general, "game_settings_option_15", () => Settings.IsExtendedZoomOn, isOn => Settings.IsExtendedZoomOn = isOn);
        settings.AddToggle(general, "game_settings_option_16", () => Hails.SendAndReceiveEnabled,
            isOn => Hails.SendAndReceiveEnabled = isOn);
        settings.AddToggle(general, "game_settings_option_17", () => Hails.ShowPopupOnTapAndHold,
            isOn => Hails.ShowPopupOnTapAndHold = isOn);
        settings.AddButton(general, "clear_localisation_cache", "clear", ClearLocalisationCache, "");

        void AddCopied(string label, Func<string> getText) =>
            settings.AddButtonAndText(general, label, CopyKey, () =>
            {
                Clipboard.Text = getText() ?? "";
                Popups.ShowTransientBox("game_settings_copied", GameSettingCategory);
            }, getText, "");
    }

    void AddGraphics(SettingsContext settings, CategoryOptionContext graphics)
    {
        var sizes = ScreenResolutions();
        // A window can be drawn smaller than any size that is offered.
        AddChoice("game_settings_screen_resolution", sizes.Select(size => $"{size.Width}x{size.Height}"),
            () => sizes.FindIndex(size => (size.Width, size.Height) == (Screen.Width, Screen.Height)),
            index => SetResolution(sizes[index])).GetOtherValue = () => $"{Screen.Width}x{Screen.Height}";
        AddChoice("game_settings_option_12",
            ["game_settings_screen_fullscreen_exclusive", "game_settings_screen_windowed_fullscreen", "game_settings_screen_windowed"],
            () => Settings.GetSetting<FullscreenUserSetting>().Get() switch
            {
                FullScreenMode.ExclusiveFullScreen => 0,
                FullScreenMode.Windowed => 2,
                _ => 1
            },
            index => SetDisplayMode(_fullScreenModeOptionIndex[index]));
        AddChoice("game_settings_quality_setting",
            ["game_settings_quality_auto", "game_settings_quality_low", "game_settings_quality_medium", "game_settings_quality_high"],
            () => (int)GameSettingsManager.QualitySetting.Get(), OnQualityOptionSelected);
        AddSteps("game_settings_target_fps", ["game_settings_fps_30", "game_settings_fps_60", "game_settings_fps_uncapped"], FrameRates,
            () => Settings.GetSetting<TargetFPSUserSetting>().Get(), rate => Settings.GetSetting<TargetFPSUserSetting>().Set(rate));
        AddSteps("game_settings_anti_aliasing", ["0", "2", "4", "8"], _antiAliasingValues,
            () => Settings.GetSetting<AntialiasingUserSetting>().Get(), samples => Settings.GetSetting<AntialiasingUserSetting>().Set(samples));
        AddChoice("game_settings_anisotropic_filtering", ["game_settings_shadows_disabled", "game_settings_shadows_enabled"],
            () => (int)Settings.GetSetting<AnisotropicUserSetting>().Get(),
            index => Settings.GetSetting<AnisotropicUserSetting>().Set((AnisotropicFiltering)index));
        AddSteps("game_settings_shadows", ["game_settings_shadows_disabled", "game_settings_shadows_hardonly", "game_settings_shadows_all"],
            [ShadowQuality.Disable, ShadowQuality.HardOnly, ShadowQuality.All],
            () => Settings.GetSetting<ShadowsUserSetting>().Get(), quality => Settings.GetSetting<ShadowsUserSetting>().Set(quality));
        settings.AddButton(graphics, "game_settings_reset_to_defaults", "game_settings_reset_button", OnResetButtonPressed, "");

        DropdownDrawerOptionContext AddChoice(string label, IEnumerable<string> items, Func<int> getIndex, Action<int> setIndex) =>
            settings.AddDropdownDrawer(graphics, label, new DropdownDrawerDataContext(items.Select(Item).ToList(), index =>
            {
                setIndex(index);
                RedrawScreen();
            }, getIndex), null)!;

        // A value that isn't offered shows the first one.
        void AddSteps<T>(string label, string[] names, T[] values, Func<T> get, Action<T> set) =>
            settings.AddSlider(graphics, label, () => Math.Max(0, Array.IndexOf(values, get())), place => set(values[(int)MathF.Round(place)]), null,
                Array.ConvertAll(names, name => new LocaleTextContext(name, GameSettingCategory)), true, 0, values.Length);
    }

    void AddKeys(SettingsContext settings, ContainerOptionContext keys)
    {
        var shortcuts = ShortcutsManager.Instance;
        foreach (var shortcut in shortcuts.ActionSettings.Where(static shortcut => shortcut is { Enabled: true, InputAction: not null }))
        {
            keys.AddChild(new KeybindShortcutOptionContext
            {
                LabelContext = shortcuts.ShortcutsLocale.GetLocaleTextContextForAction(shortcut.InputAction!, 0), RowIndex = keys.Children.Count,
                InputAction = shortcut.InputAction!, BindingIndices = [0], IsOverridable = shortcut.IsOverridable
            });
        }

        settings.AddButton(keys, "game_settings_reset_keys", "game_settings_reset_button", OnResetKeysPressed, "");
    }

    void AddLegalHelp(SettingsContext settings, ContainerOptionContext legal)
    {
        AddPage("game_settings_tos_button", () => GDPRData.Latest.ToSURL);
        AddPage("game_settings_privacy_policy", () => GDPRData.Latest.PPURL);
        settings.AddButton(legal, "game_settings_legal", "game_settings_view", OnLegalButtonActivated, "");
        if (CustomerSupportPackage.CustomerSupportApi is { IsAvailable: true } support)
            settings.AddButton(legal, "game_settings_help", "game_settings_view_url", support.ShowHelp, "");
        settings.AddButton(legal, "game_settings_do_not_sell_title", "game_settings_view", OnDoNotSaleOrShareButtonActivated, "");
        settings.AddButton(legal, "game_settings_account_deletion", "game_settings_view_url", OnAccountDeletionButtonActivated, "");

        void AddPage(string label, Func<string> getAddress) =>
            settings.AddButton(legal, label, "game_settings_view_url", () => App.OpenUrl(getAddress()), "");
    }

    /// <summary>Each size once, in the display's order. How often it is drawn in a second is the window's business.</summary>
    static List<Resolution> ScreenResolutions() =>
        Display.Supported.Where(static size => size.Height >= _lowestScreenHeight).DistinctBy(static size => (size.Width, size.Height)).ToList();

    /// <summary>A borderless window is always as large as the desktop.</summary>
    static void SetResolution(Resolution size)
    {
        if (Display.Mode == FullScreenMode.FullScreenWindow)
            Settings.GetSetting<FullscreenUserSetting>().Set(FullScreenMode.ExclusiveFullScreen);
        Settings.GetSetting<ResolutionUserSetting>().Set(size);
    }

    /// <summary>What was chosen for the window isn't meant for the full screen, which is as coarse at once as each start would make it.</summary>
    static void SetDisplayMode(FullScreenMode mode)
    {
        if (!Settings.GetSetting<FullscreenUserSetting>().Set(mode))
            return;

        Settings.GetSetting<ResolutionUserSetting>().RestoreDefault();
        QualityManager.Instance.UpdateQualitySetting();
    }

    static GenericButtonContext Item(string text) => new()
    {
        MainTextContext = new LocaleTextContext(text, GameSettingCategory) { OverrideBaseIdentifier = true }, OverrideLabelConfiguration = true
    };

    void RedrawScreen()
    {
        if (_loadAndShow != null && _loadAndShow.Controller != null)
            _loadAndShow.Controller.RefreshAppearance();
    }
}
