/*
 * Builds requests for translations, sends them, and turns what TranslationDataContainer has taken
 * from the replies into callback results. Static categories are read from the container by name;
 * dynamic ones are popped as one reply and compared with the requested ids to find the missing
 * ones. RegisterEvents has to connect the container to the model registry before replies can reach
 * it. The service also keeps the localization settings and announces new ones.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Fetches texts: whole categories of the game's own, and those of single pieces of the server's content.</summary>
public class TranslationService : BasePlatformService
{
    const string LANGUAGE_PARAM = "language";

    /// <summary>A query of this length or more travels as a body.</summary>
    const int MAX_BUILDER_LENGTH = 2000;

    readonly IGenericSerializer _serializer;
    TranslationDataContainer _dataContainer = new();

    public TranslationService(ServerContext ctx, string product, IGenericSerializer serializer) : base(ctx, product) => _serializer = serializer;

    /// <summary>A handler is held once.</summary>
    public static HubEvent<LocalizationConfig> LocalizationConfigUpdatedEvent;

    public LocalizationConfig LocalizationConfig { get; private set; } = new();

    public static void TriggerLocalizationConfigUpdatedEvent(LocalizationConfig config) => LocalizationConfigUpdatedEvent.Raise(config);

    /// <param name="categoryName">One, or several separated by commas.</param>
    /// <param name="callbacks">Get the texts by category; one that the server lacks is absent.</param>
    public void RequestStaticCategory(string language, string categoryName, CallbackContainer<Dictionary<string, List<ITranslation<int, string>>>> callbacks)
    {
        // The template goes into CreateRequest twice: filled in as the address, and unfilled
        // beside it.
        const string path = GamePlatformEndpoints.GET_TRANSLATIONS_OF_CATEGORY;
        var names = categoryName.Split(',');
        // Each name is escaped by itself, so the commas between them remain separators.
        var request = CreateRequest<GetRequest>(
            string.Format(path, Uri.EscapeDataString(_productCode), string.Join(',', names.Select(Uri.EscapeDataString)), LanguageQuery(language)),
            path, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.ProtoBuff);
        request.TimeoutPolicy = RequestTimeoutTolerance.HTTP_DEFAULT;
        request.EtagConfigData = new EtagConfigData { CacheBody = true };
        // The container is read when the result is built, not when the request is made. It uses
        // the unescaped names, and texts kept from earlier replies count as found.
        Dispatch(request, callbacks, () => _dataContainer.FindStatic(names), errorHandling: callbacks.CallbackErrorHandling);
    }

    /// <summary>
    /// Wraps the single category into one-element lists; the result still holds lists per category,
    /// here with one entry.
    /// </summary>
    public void RequestDynamicCategory(string language, string categoryName, List<long> localeIds, CallbackContainer<TranslationDynamicModel<long>> callbacks) =>
        RequestDynamicCategory(language, [categoryName], [localeIds], callbacks);

    public void RequestDynamicCategory(string language, string categoryName, List<string> localeIds, CallbackContainer<TranslationDynamicModel<string>> callbacks) =>
        RequestDynamicCategory(language, [categoryName], [localeIds], callbacks);

    /// <param name="localeIds">The ids of each category, in the order of the names.</param>
    public void RequestDynamicCategory<T>(string language, string[] categoryNames, List<List<T>> localeIds, CallbackContainer<TranslationDynamicModel<T>> callbacks)
    {
        // Sorted, so that the same question has the same address and finds its answer in the cache.
        var wanted = new SortedDictionary<string, List<T>>(StringComparer.Ordinal);
        // Categories without a name or ids are left out. Ids 12 and 7 become 7 and 12, so their
        // order in the call doesn't change the address.
        foreach (var (name, ids) in categoryNames.Zip(localeIds))
            if (!string.IsNullOrEmpty(name) && ids is { Count: > 0 })
                wanted[name] = ids.Order().ToList();

        // With nothing to ask, the callback runs at once, before this method returns, with an
        // empty model and no request.
        if (wanted.Count == 0)
        {
            callbacks.OnSuccess?.Invoke(new TranslationDynamicModel<T>(new TranslationsContainer(), localeIds, categoryNames));
            return;
        }

        var request = DynamicRequest(LanguageQuery(language), wanted);
        request.TimeoutPolicy = RequestTimeoutTolerance.LONG;
        request.IgnoreCallbackOrdering = true;
        // Compared with the ids as they were passed in, not the sorted copy, so the missing lists
        // line up with categoryNames. A reply without texts gives a null model, and every id
        // counts as missing.
        Dispatch(request, callbacks, () => new TranslationDynamicModel<T>(_dataContainer.PopDynamicResponse(), localeIds, categoryNames),
            errorHandling: callbacks.CallbackErrorHandling);
    }

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.GATEWAY_URL_KEY;

    protected override string GetVersion() => GamePlatformEndpoints.VERSION_2;

    protected override void RegisterEvents(ServerContext ctx)
    {
        var registry = (PlatformModelRegistry)ctx.Internals.ModelRegistry;
        registry.TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.StaticTranslations);
        registry.TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.DynamicTranslations);
        Hear(ref PlatformEvents.PlatformConfigUpdatedEvent, OnPlatformConfigUpdateEventHandler);
    }

    HttpRequest DynamicRequest<T>(string languageQuery, SortedDictionary<string, List<T>> wanted)
    {
        const string path = GamePlatformEndpoints.GET_TRANSLATIONS;
        // For language "en" and ids 7 and 12 of "items" this gives "language=en&items=7,12". Each
        // id is escaped separately, so a comma inside an id can't be taken for a separator.
        var query = languageQuery + string.Concat(wanted.Select(static category =>
            $"&{Uri.EscapeDataString(category.Key)}={string.Join(',', category.Value.Select(static id => Uri.EscapeDataString(FormattableString.Invariant($"{id}"))))}"));
        // Measures the query alone, 22 characters for "language=en&items=7,12"; the rest of the
        // address isn't counted.
        if (query.Length < MAX_BUILDER_LENGTH)
        {
            var get = CreateRequest<GetRequest>(PathWith(query), path, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.ProtoBuff);
            // The body is cached for a single category only; a mix of several is less likely to be
            // asked for again in the same form.
            get.EtagConfigData = new EtagConfigData { CacheBody = wanted.Count == 1 };
            return get;
        }

        // The language stays in the address and only the categories with their ids move to the
        // body. The request is then JSON, but the reply is still protobuf, so it is parsed like
        // that of the GET.
        var post = CreateRequest<PostRequest>(PathWith(languageQuery), path, RequestDispatcher.DataType.JSON, RequestDispatcher.DataType.ProtoBuff);
        post.Body = _serializer.Serialize(wanted);
        return post;

        string PathWith(string text) => string.Format(path, Uri.EscapeDataString(_productCode), text);
    }

    void OnPlatformConfigUpdateEventHandler()
    {
        // Without a localization section the previous settings stay in force and no event is
        // raised.
        if (Services.GetService<PlatformSettingsService>()?.PlatformConfig?.LocalizationConfig is not { } config)
            return;

        // Stored before the event, so a listener that reads the property gets the new settings.
        LocalizationConfig = config;
        TriggerLocalizationConfigUpdatedEvent(config);
    }

    static string LanguageQuery(string language) => $"{LANGUAGE_PARAM}={Uri.EscapeDataString(language)}";
}
