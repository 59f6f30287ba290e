/*
 * Runs as a coroutine, Initialize, that goes step by step from folder to store, to freshness data,
 * to the clearing and downloading of stale categories. Requests answer through callbacks, which
 * end the wait by setting _isWaiting to false; the coroutine looks at that flag once a frame.
 * Whether the awaited field is still null then tells failure from success. A failed step sets
 * ErrorType and ends the run, so callers read Success and the errors after the coroutine has
 * ended.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using LogLevel = Vantro.Log.LogLevel;

namespace Vantro.Orvex.GameSettings;

/// <summary>
/// Brings the texts of the player's language up to date at login: opens the store, asks which categories have changed, and fetches those
/// whole, or empties them where texts are fetched one by one. For one run.
/// </summary>
public class LanguageLoader : IDisposable
{
    public const string ContentStatusCategory = "shared_common";
    public const string ContentMissingStatusKey = "shared_content_missing_release";
    public const string ContentRequestFailureStatusKey = "shared_content_request_failure_release";

    readonly SafeAction<float> _progressChanged = new();
    /// <summary>
    /// Still null after the wait means that the request failed or brought nothing; Initialize then
    /// gives up.
    /// </summary>
    CacheHints? _cacheFreshnessData;
    Dictionary<string, List<ITranslation<int, string>>>? _staticTranslations;
    bool _isWaiting;

    /// <summary>Tells how much is there, from 0 to 1. A handler is held once.</summary>
    public event Action<float> ProgressChanged
    {
        add
        {
            _progressChanged.RemoveCallback(value);
            _progressChanged.Callback = value;
        }
        remove => _progressChanged.RemoveCallback(value);
    }

    /// <summary>The request that failed, if one did.</summary>
    public GSError? NetworkError { get; private set; }

    public LoginError.LogicErrorTypes? ErrorType { get; private set; }
    /// <summary>
    /// Also true before and during the run, so it says something only once Initialize has ended.
    /// </summary>
    public bool Success => NetworkError == null && ErrorType == null;

    static LanguageManager Manager => LanguageManager.Instance;
    static TranslationService Service => OrvexApp.Service<TranslationService>();
    static string LanguageCode => Manager.SelectedLanguageCode.ToLowerInvariant();
    static GatewayManager Gateways => GatewayManager.Instance;

    public IEnumerator Initialize()
    {
        // A run that fails leaves the progress where it was: at 0.33 if the freshness data is
        // missing, at 0.66 if the download failed.
        _progressChanged.Trigger(0);
        if (!TryEnsureFolder())
        {
            ErrorType = LoginError.LogicErrorTypes.Localization_InitializeDatabase;
            yield break;
        }

        // A store that the manager already holds is used again and initialised anew.
        var store = Manager.LocaleDB ?? new LocalizationCacheDatabase(
            Service.LocalizationConfig, LanguageCode, ContentStatusCategory, ContentMissingStatusKey, ContentStatusCategory, ContentRequestFailureStatusKey);
        yield return store.Initialize(Hub.Coroutine, LanguageManager.GetLocaleDbPath());

        _progressChanged.Trigger(0.33f);
        if (!store.Initialized)
        {
            LanguageManager.ClearCache();
            ErrorType = LoginError.LogicErrorTypes.Localization_InitializeDatabase;
            yield break;
        }

        // Has to come before the steps below, since they reach the store through the manager, and
        // is done only once the store is open.
        Manager.LocaleDB = store;
        RequestCacheFreshnessData();
        while (_isWaiting)
            yield return null;
        if (_cacheFreshnessData == null)
        {
            ErrorType = LoginError.LogicErrorTypes.Localization_CacheFreshness;
            yield break;
        }

        _progressChanged.Trigger(0.66f);
        ClearAllStaleDynamicCategories();
        // With nothing stale there is no wait, and the progress goes from 0.66 straight to 1.
        if (RequestAllStaleStaticCategories())
        {
            while (_isWaiting)
                yield return null;
            if (_staticTranslations == null)
            {
                ErrorType = LoginError.LogicErrorTypes.Localization_CategoryDownload;
                yield break;
            }

            Store();
        }

        _progressChanged.Trigger(1);
    }

    /// <summary>When each category last changed. Recent news will do.</summary>
    public void RequestCacheFreshnessData()
    {
        // If the gateway's data is recent enough it is taken at once; _isWaiting stays false, and
        // Initialize goes on without losing a frame.
        if (Gateways.IsGameInfoFresh((int)MathF.Round(MaintenanceModeManager.Instance.PollFrequency)))
        {
            _cacheFreshnessData = Gateways.TranslationCacheInfo;
            return;
        }

        // Set before the request goes out, so that a callback that answers at once isn't
        // overwritten and the wait can't hang.
        _isWaiting = true;
        Gateways.RequestGameInfo(new CallbackContainer<int>(
            _ =>
            {
                _cacheFreshnessData = Gateways.TranslationCacheInfo;
                _isWaiting = false;
            },
            error => Fail("InitLocalization:RequestAllTranslationData() Failed to get cache freshness data {0}", error),
            CallbackErrorHandling.Ignore));
    }

    public void ClearAllStaleDynamicCategories()
    {
        // Stale gives a finished list, so marking categories fresh inside the loop doesn't disturb
        // it. Each is marked only after it was emptied: if the clearing throws, it still counts as
        // stale.
        foreach (var change in Stale(Manager.DynamicCategories))
        {
            Manager.LocaleDB?.ClearDynamicCategory(change.Section);
            Manager.LocaleDB?.MarkFresh(change.Section, change.UpdatedAt.ToDateTime());
        }
    }

    /// <summary>Asks for all of them at once. False when there is nothing to fetch.</summary>
    public bool RequestAllStaleStaticCategories()
    {
        // One request names all stale categories, sorted by ordinal value and parted by commas, so
        // their order in the freshness data doesn't matter.
        var names = string.Join(',', Stale(Manager.StaticCategories).Select(static change => change.Section).Order(StringComparer.Ordinal));
        if (names == "")
            return false;

        _isWaiting = true;
        Service.RequestStaticCategory(LanguageCode, names, new CallbackContainer<Dictionary<string, List<ITranslation<int, string>>>>(
            translations =>
            {
                _staticTranslations = translations;
                _isWaiting = false;
            },
            error => Fail("InitLocalization:RequestAllStaleStaticCategories() Failed to get category data from network {0}", error)));
        return true;
    }

    /// <summary>
    /// ErrorType stays, so a run that failed still doesn't count as a success, but the request's
    /// error has to be read before this call.
    /// </summary>
    public void Dispose()
    {
        _progressChanged.ClearAllCallbacks();
        NetworkError = null;
    }

    /// <summary>A category of which nothing came keeps its old texts, and is asked for again.</summary>
    void Store()
    {
        // Stale is asked again and still names the requested categories, as this class marks
        // static ones fresh only in this loop.
        foreach (var change in Stale(Manager.StaticCategories))
        {
            var category = change.Section;
            if (_staticTranslations?.GetValueOrDefault(category) is not { Count: > 0 } translations)
            {
                // Only logged: ErrorType stays null, so the login goes on with the texts it has.
                PlatformLogger.Log(LogLevel.Error, "Recevied no STATIC strings from translations endpoint for category {0}", category);
                continue;
            }

            // The new texts replace the old ones, and the mark follows last, so that a category
            // counts as fresh only once its texts were handed to the store.
            Manager.LocaleDB?.AddTranslations(category, false, ContentCacheWrapper.GetTranslationData(translations), clearExisting: true);
            Manager.LocaleDB?.MarkFresh(category, change.UpdatedAt.ToDateTime());
        }
    }

    /// <summary>A full disk mustn't leave the login waiting.</summary>
    static bool TryEnsureFolder()
    {
        try
        {
            LanguageManager.EnsureLocaleDbPathExists();
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogException(exception);
            return false;
        }
    }

    /// <summary>
    /// Leaves the awaited result null, which is how Initialize notices the failure, and ends the
    /// wait last, when the error is already in place.
    /// </summary>
    void Fail(string message, GSError? error)
    {
        Debug.LogErrorFormat(message, error);
        NetworkError = error;
        _isWaiting = false;
    }

    /// <summary>The changes that the store hasn't seen. A category that the server doesn't name stays as it is.</summary>
    List<TranslationCacheUpdate> Stale(IEnumerable<LanguageCategory> categories)
    {
        // A set, as each change of the server is looked up in it by name.
        var names = categories.Select(static category => category.Name).ToHashSet();
        // Only a plain true from the store leaves a change out; false, or no store at all, counts
        // as stale. Without freshness data the list is empty, not null.
        return _cacheFreshnessData?.TranslationCacheUpdate
            .Where(change => names.Contains(change.Section) && Manager.LocaleDB?.IsCategoryFresh(change.Section, change.UpdatedAt.ToDateTime()) != true).ToList() ?? [];
    }
}
