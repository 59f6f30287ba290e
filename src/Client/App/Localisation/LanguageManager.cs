using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using LogLevel = Vantro.Log.LogLevel;

namespace Vantro.Client.Localization;

/// <summary>
/// Knows which language the player reads and finds every text in it. The login gives it the texts; until then all are empty.
/// </summary>
public class LanguageManager : MonoSingleton<LanguageManager>
{
    public const string SelectedLanguageKey = "selected_language";
    public const string DebugModePref = "locale_debug_mode";
    public const string XxxxPlaceholder = "XXXXXXXXX";
    public const string LocaleDbDirectory = "LocaleDB";

    const string LanguageProperty = "player.ui_locale";
    const string CategoriesResource = "text_categories";
    const int NoKey = -1;

    /// <summary>Seconds between two savings.</summary>
    const double _minimumTimeToSaveLocaleDB = 30;

    // What the server's content names. Everything else is fetched whole.
    static readonly string[] DynamicCategoryNames = ["entity", "event", "bundle", "news"];

    List<LanguageCategory> _categories = new();
    DebugModeTypes _debugMode;
    Routine? _saveCoroutine;
    double? _lastSaveTimestamp;

    /// <summary>Whether there are texts.</summary>
    public static bool Ready => Initialized && Instance.LocaleDB is { Initialized: true };

    public IReadOnlyList<LanguageCategory> Categories => _categories;
    public IEnumerable<LanguageCategory> StaticCategories => _categories.Where(static category => !category.Dynamic);
    public IEnumerable<LanguageCategory> DynamicCategories => _categories.Where(static category => category.Dynamic);

    public LocalizationCacheDatabase? LocaleDB { get; set; }

    /// <summary>How numbers are shortened.</summary>
    public NumberPlaceholderLocaleSettings? NumberPlaceholderLocaleSettings { get; private set; }

    public bool SelectedLanguageInPrefs => Preferences.Has(SelectedLanguageKey);
    public string SelectedLanguageString { get; private set; } = "";
    public string SelectedLanguageCode => LocaleUtilities.GetLanguageCodeFromName(SelectedLanguageString);

    /// <summary>A new one empties the store of texts, and the next login fetches them in the new language.</summary>
    public Languages SelectedLanguage
    {
        get => (Languages)Preferences.GetInt(SelectedLanguageKey);
        set
        {
            if (SelectedLanguageInPrefs && SelectedLanguage == value)
                return;

            Preferences.SetInt(SelectedLanguageKey, (int)value);
            Preferences.Save();
            TakeSelectedLanguage();
            if (LocaleDB is { Initialized: true })
                LocaleDB.SelectedLanguageCode = SelectedLanguageCode.ToLowerInvariant();
            MurMurHash3.ClearCache();
            LocalizationEvents.TriggerOnLanguageChanged();
            ClearCache();
        }
    }

    public DebugModeTypes DebugMode
    {
        get => _debugMode;
        set
        {
            if (_debugMode == value)
                return;

            _debugMode = value;
            Preferences.SetInt(DebugModePref, (int)value);
            LocalizationEvents.TriggerOnLanguageChanged();
        }
    }

    public static string GetLocaleDbPath() => Path.Combine(AppInfo.DataFolder, LocaleDbDirectory);

    public static void EnsureLocaleDbPathExists() => Directory.CreateDirectory(GetLocaleDbPath());

    public static void ClearCache()
    {
        if (!Directory.Exists(GetLocaleDbPath()))
            return;

        try
        {
            Directory.Delete(GetLocaleDbPath(), recursive: true);
            EnsureLocaleDbPathExists();
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // On Windows a file stays while somebody reads it, such as a virus scanner, and the folder is "being deleted" so long.
        }
    }

    public bool Localize(ref string translation, LocaleTextContext context) => Localize(ref translation, context.IdentifierHash, context.Category);

    /// <summary>An unknown text is empty; one that belongs to content of the server says that it is missing.</summary>
    public bool Localize(ref string translation, int key, string categoryName)
    {
        translation = "";
        if (key == NoKey || LocaleDB is not { Initialized: true })
            return false;

        if (_debugMode != DebugModeTypes.ShowXXXXInstead)
            return TryGetTranslation(categoryName, key, ref translation);

        translation = XxxxPlaceholder;
        return true;
    }

    public bool TryGetTranslation(string categoryName, int key, ref string translatedText) => LocaleDB != null && LocaleDB.TryGetTranslation(categoryName, key, ref translatedText);

    public bool IsDynamicCategory(string categoryName) => DynamicCategoryNames.Contains(categoryName);

    public bool CheckLanguageCategoryExists(string categoryName) =>
        string.IsNullOrEmpty(categoryName) || _categories.Contains(new LanguageCategory(categoryName, false));

    /// <summary>Saves now, whatever the last time was.</summary>
    public IEnumerator SaveDB()
    {
        yield return LocaleDB?.Save();
        _lastSaveTimestamp = Clock.Time;
    }

    protected override void Initialize()
    {
        _debugMode = (DebugModeTypes)Preferences.GetInt(DebugModePref);
        if (!SelectedLanguageInPrefs)
            SelectedLanguage = LocaleUtilities.FromSystemLanguage(DeviceInfo.SystemLanguage);
        TakeSelectedLanguage();

        NumberPlaceholderLocaleSettings = PackagedResources.Load<NumberPlaceholderLocaleSettings>(nameof(NumberPlaceholderLocaleSettings));
        var texts = PackagedResources.Load<string>(CategoriesResource) ?? "";
        _categories = texts.Split('\n', StringSplitOptions.RemoveEmptyEntries).Union(DynamicCategoryNames)
            .Select(static name => new LanguageCategory(name, DynamicCategoryNames.Contains(name))).ToList();
        LocalizationCacheDatabase.OnBackgroundIOError += OnDatabaseBackgroundIOError;
        // The last, since a full disk may refuse it.
        EnsureLocaleDbPathExists();
    }

    protected override void OnDestroyed() => LocalizationCacheDatabase.OnBackgroundIOError -= OnDatabaseBackgroundIOError;

    protected override void OnLateUpdate()
    {
        if (LocaleDB is not { Initialized: true, ShouldSave: true } || _saveCoroutine is { IsDone: false } || Clock.Time - _lastSaveTimestamp < _minimumTimeToSaveLocaleDB)
            return;

        _saveCoroutine = SaveDB().RunApart();
    }

    static void OnDatabaseBackgroundIOError(IOResultData result) => PlatformLogger.Log(LogLevel.Error, result.ToString());

    void TakeSelectedLanguage()
    {
        SelectedLanguageString = SelectedLanguage.ToString();
        // What code formats by itself follows the game's language too, not the machine's.
        CultureInfo.CurrentCulture = LocaleUtilities.GetCurrentCulture();
        Fonts.Language = SelectedLanguageCode.ToLowerInvariant();
        AnalyticsPackage.AnalyticsEventApi?.TrackDeviceProperty(LanguageProperty, SelectedLanguageString);
        HalvanePlatform.Instance.SetGameLocale(LocaleUtilities.GetLocaleFromName(SelectedLanguageString));
    }
}
