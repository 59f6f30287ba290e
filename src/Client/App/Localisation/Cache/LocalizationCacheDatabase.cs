using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.Client.Localization;

/// <summary>
/// All texts of the selected language, in memory and in a file. They lie in categories: static ones are fetched whole, the texts of
/// dynamic ones belong to pieces of the server's content and come one by one.
/// </summary>
public partial class LocalizationCacheDatabase
{
    const long NoHash = -1;

    public static readonly IReadOnlyList<string> DefaultSupportedLanguageCodes =
        ["en", "de", "fr", "it", "es", "pt", "tr", "ru", "ja", "ko", "cn", "hk", "ar"];

    readonly (long Category, long Key) _missingContent;
    readonly (long Category, long Key) _requestFailed;
    readonly IReadOnlyList<string> _supportedLanguageCodes;
    LocalizationConfig _localizationConfig;
    LocalizationCacheData? _data;
    string _languageCode = "";

    /// <param name="config">When texts that the server lacks are asked for again.</param>
    /// <param name="missingContentKey">The text that stands for one that the server lacks.</param>
    /// <param name="requestFailedKey">The text that stands for one that couldn't be fetched.</param>
    public LocalizationCacheDatabase(LocalizationConfig? config, string languageCode, string missingContentCategory, string missingContentKey,
        string requestFailedCategory, string requestFailedKey, IReadOnlyList<string>? supportedLanguageCodes = null)
    {
        _localizationConfig = config ?? new LocalizationConfig();
        _supportedLanguageCodes = supportedLanguageCodes ?? DefaultSupportedLanguageCodes;
        _missingContent = (MurMurHash3.Hash(missingContentCategory), MurMurHash3.Hash(missingContentKey));
        _requestFailed = (MurMurHash3.Hash(requestFailedCategory), MurMurHash3.Hash(requestFailedKey));
        SelectedLanguageCode = languageCode;
    }

    public static HubEvent<string> OnLanguageChanged;

    public bool Initialized => _data != null;

    /// <summary>The code in small letters. The files of another language are used from the next <see cref="Initialize"/> on.</summary>
    public string SelectedLanguageCode
    {
        get => _languageCode;
        set
        {
            if (value == _languageCode)
                return;

            if (!_supportedLanguageCodes.Contains(value))
            {
                Debug.LogErrorFormat("\"{0}\" is not a supported language code", value);
                return;
            }

            _languageCode = value;
            OnLanguageChanged.Raise(value);
        }
    }

    public bool DoesCategoryExist(string categoryName) => Find(categoryName) != null;

    /// <summary>-1 for an unknown category.</summary>
    public int GetCategoryTranslationCount(string categoryName) => Find(categoryName)?.Translations.Count ?? -1;

    public bool IsCategoryFresh(string categoryName, DateTime latestTimestamp) => Find(categoryName)?.IsFresh(latestTimestamp) ?? false;

    public List<string>? GetUsedIdsFromCategory(string categoryName) =>
        Find(categoryName)?.Translations.Values.Select(static translation => translation.Id).Where(static id => id != "").ToList();

    /// <summary>Texts that are there stay, unless the category is emptied first.</summary>
    public void AddTranslations(string categoryName, bool isDynamicCategory, IEnumerable<ITranslationData<int, string>> translations, bool clearExisting)
    {
        if (!CanChange(categoryName, nameof(AddTranslations)))
            return;

        var category = FindOrAdd(categoryName, isDynamicCategory);
        if (category.Info.Dynamic != isDynamicCategory)
        {
            Debug.LogErrorFormat("Trying to add strings to a category {0} with dynamic flag mismatch provided {1}", categoryName, isDynamicCategory);
            return;
        }

        if (clearExisting)
            category.Clear();
        foreach (var translation in translations ?? [])
            category.Add(new CachedTranslation { Id = translation.Id, Key = translation.KeyHash, Text = translation.Text, Status = translation.Status });
        _saveRequired = true;
    }

    /// <summary>Forgets texts, which are fetched again when somebody needs them.</summary>
    public void ClearDynamicCategory(string categoryName)
    {
        if (!CanChange(categoryName, nameof(ClearDynamicCategory)))
            return;

        var category = FindOrAdd(categoryName, isDynamic: true);
        if (!category.Info.Dynamic)
        {
            Debug.LogErrorFormat("Trying to clear a category {0} with dynamic flag mismatch", categoryName);
            return;
        }

        category.Clear();
        _saveRequired = true;
    }

    /// <summary>Notes that the texts are those that the server has had since then. By the server's clock: the device's may be wrong.</summary>
    public void MarkFresh(string categoryName, DateTime latestTimestamp)
    {
        if (Find(categoryName) is { } category)
            category.Info.Timestamp = Timestamp.FromDateTime(latestTimestamp);
    }

    /// <summary>Tells for each id whether it needn't be fetched. Null without ids or category.</summary>
    public List<bool>? CheckTranslations(string categoryName, List<string>? ids)
    {
        if (ids == null || !CanChange(categoryName, nameof(CheckTranslations)))
            return null;

        var category = Find(categoryName);
        if (category is { Info.Dynamic: false })
            Debug.LogErrorFormat("LocalizationCacheDatabase:CheckTranslations() {0} is not a dynamic category. This method should never be called when the category is static", categoryName);
        return ids.ConvertAll(id => IsValid(category?.FindById(id)));
    }

    public List<bool>? CheckTranslations(string categoryName, List<long>? ids) =>
        CheckTranslations(categoryName, ids?.ConvertAll(static id => id.ToString(CultureInfo.InvariantCulture)));

    public bool TryGetTranslation(string categoryName, long keyHash, ref string text)
    {
        text = "";
        return !string.IsNullOrEmpty(categoryName) && TryGetTranslation((long)MurMurHash3.Hash(categoryName), keyHash, ref text);
    }

    /// <summary>A dynamic text that isn't there is replaced by one that says why.</summary>
    public bool TryGetTranslation(long categoryHash, long keyHash, ref string text)
    {
        text = "";
        if (categoryHash == NoHash || keyHash == NoHash || _data?.Categories.GetValueOrDefault(categoryHash) is not { Info: { } info } category)
            return false;

        var translation = category.Translations.GetValueOrDefault(keyHash);
        if (translation is { Status: ContentIdStatus.Ok } && (!info.Dynamic || translation.Text != ""))
        {
            text = translation.Text;
            return true;
        }

        if (info.Dynamic)
            text = TextOf(translation?.Status == ContentIdStatus.RequestFailed ? _requestFailed : _missingContent);
        return false;
    }

    public void RegisterEvents()
    {
        UnregisterEvents();
        TranslationService.LocalizationConfigUpdatedEvent += OnTranslationFetchingSettingsUpdated;
    }

    public void UnregisterEvents() => TranslationService.LocalizationConfigUpdatedEvent -= OnTranslationFetchingSettingsUpdated;

    void OnTranslationFetchingSettingsUpdated(LocalizationConfig settings) => _localizationConfig = settings;

    bool CanChange(string categoryName, string operation)
    {
        if (_data != null && !string.IsNullOrEmpty(categoryName))
            return true;

        Debug.LogErrorFormat("LocalizationCacheDatabase:{0}() {1}", operation, _data == null ? "there are no texts yet" : "categoryName is null or empty");
        return false;
    }

    CachedCategory? Find(string categoryName) =>
        !string.IsNullOrEmpty(categoryName) && _data?.Categories.GetValueOrDefault(MurMurHash3.Hash(categoryName)) is { Info: not null } category ? category : null;

    CachedCategory FindOrAdd(string categoryName, bool isDynamic)
    {
        if (Find(categoryName) is { } known)
            return known;

        var category = new CachedCategory(categoryName, isDynamic);
        _data?.Categories[category.Info.Id] = category;
        return category;
    }

    string TextOf((long Category, long Key) id) =>
        _data?.Categories.GetValueOrDefault(id.Category)?.Translations.GetValueOrDefault(id.Key)?.Text ?? "";

    /// <summary>What the server lacks may be asked for again after a while, if it says so.</summary>
    bool IsValid(CachedTranslation? translation) => translation?.Status switch
    {
        ContentIdStatus.Ok => true,
        ContentIdStatus.MissingData => !_localizationConfig.AllowRefetchMissingTranslations
            || (Vantro.Engine.Clock.Source.GetUtcNow() - translation.TimeUpdated).TotalSeconds <= _localizationConfig.RefetchMissingTranslationDelay,
        _ => false
    };
}
