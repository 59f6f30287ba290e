/*
 * Fetches settings as JSON over HTTP and keeps the parsed models. The public requests end in the
 * generic RequestPlatformSettings, which passes a GET through Send, where failed tries are
 * repeated, and then through TakeSettings, which parses the reply, stores the model and only then
 * reports success. SetPrimaryEndpoint picks from AllUrlConfigs, so RequestAllEndpoints has to
 * finish first. The asset bundle check works on the stored PlatformConfig and renews itself: a
 * scheduled task loads the configuration again, and its success schedules the next task.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;

namespace Vantro.OrvexPlatform.Services;

/// <summary>
/// Fetches what the client must know before anybody signs in: where the servers are, and how it is configured. During a session
/// it watches for new asset bundles.
/// </summary>
public class PlatformSettingsService : BasePlatformService
{
    /// <summary>
    /// For the endpoint "live" this gives "CLIENTCONFIG-live"; the address lists are asked for
    /// under the bare endpoint, so the two can't collide.
    /// </summary>
    const string PlatformConfigKey = "CLIENTCONFIG-{0}";
    const int MaxRetries = 12;
    const int MaxRetryDelaySeconds = 5;
    /// <summary>
    /// Reported when a reply arrived but could not be used. It is set after Send has finished, so
    /// it causes no retry.
    /// </summary>
    const int ParseFailure = 400;

    static readonly string ASSET_BUNDLE_MAPPING_CHECK_TASK_KEY = "asset_bundle_mapping_check";

    readonly IHttpClient _httpClient;
    PlatformAssetBundleRefreshSetting _platformAssetBundleRefreshSetting;

    public PlatformSettingsService(ServerContext ctx, string productCode) : base(ctx, productCode) => _httpClient = ctx.Internals.NetworkClient;

    public Dictionary<string, UrlConfig> AllUrlConfigs { get; private set; } = new();
    public UrlConfig? PrimaryUrlConfig { get; private set; }
    public PlatformConfig? PlatformConfig { get; private set; }

    /// <summary>Whose configuration is read again, and for which versions of the game and its bundles.</summary>
    struct PlatformAssetBundleRefreshSetting
    {
        public string Endpoint;
        public string Version;
        public string CurrentlyUsedVersion;
    }

    /// <summary>The addresses of a stack of servers.</summary>
    public void RequestPrimaryEndpoint(string endpoint, CallbackContainer<UrlConfig> callbacks, bool forceError)
    {
        if (string.IsNullOrEmpty(endpoint))
            Debug.LogError("PlatformSettingsService:RequestEndpoint(): Null or empty endpoint requested");
        else
            RequestPlatformSettings(endpoint, callbacks, SetPrimary);
    }

    /// <summary>The addresses of several stacks. One that can't be had is left out.</summary>
    public void RequestAllEndpoints(string[] endpoints, CallbackContainer<int> callbacks)
    {
        // Starts one too high, so that replies arriving while the loop still runs can't finish the
        // count early. With two endpoints it goes from 3 to 2 at the last line of the loop's
        // caller and reaches 0 with the second reply; with no endpoints that last Count() reports
        // success at once.
        int missing = endpoints.Length + 1;
        // Success and failure both count down, or one dead stack would keep the caller waiting
        // forever.
        foreach (string endpoint in endpoints)
            RequestPlatformSettings(endpoint, new CallbackContainer<UrlConfig>(_ => Count(), _ => Count()), config => AllUrlConfigs[endpoint] = config);
        Count();

        void Count()
        {
            // The number reported is the size of the whole dictionary, so stacks loaded by an
            // earlier call are in it too.
            if (--missing == 0)
                callbacks.OnSuccess?.Invoke(AllUrlConfigs.Count);
        }
    }

    /// <summary>The client's configuration for a stack of servers.</summary>
    public void RequestPlatformSettings(string endpoint, CallbackContainer<PlatformConfig> callbacks, bool forceError) =>
        RequestPlatformSettings(string.Format(PlatformConfigKey, endpoint), callbacks, config =>
        {
            PlatformConfig = config;
            PlatformEvents.TriggerPlatformConfigUpdatedEvent();
        });

    /// <summary>
    /// Switches to a stack that is already loaded, without a request. When it returns null,
    /// PrimaryUrlConfig stays as it was and no event is raised.
    /// </summary>
    public UrlConfig? SetPrimaryEndpoint(string endpoint)
    {
        if (string.IsNullOrEmpty(endpoint))
            return null;
        if (AllUrlConfigs.Count == 0)
            Debug.LogError("PlatformSettingsService:SetPrimaryEndpoint() All endpoints must be requested before this may be used.");
        else if (AllUrlConfigs.TryGetValue(endpoint, out UrlConfig? config))
        {
            SetPrimary(config);
            return config;
        }
        else
            Debug.LogErrorFormat("PlatformSettingsService:SetPrimaryEndpoint() No config exists with key {0}.", endpoint);
        return null;
    }

    /// <summary>
    /// The version in use comes separately, through UpdateCurrentlyUsedAssetbundleVersion. Set it
    /// before this call, because the due time is worked out here at once.
    /// </summary>
    public void ScheduleAssetBundleMappingCheck(string gameVersion, string endpoint)
    {
        _platformAssetBundleRefreshSetting.Version = gameVersion;
        _platformAssetBundleRefreshSetting.Endpoint = endpoint;
        ScheduleAssetBundleMappingCheck();
    }

    public void StopAssetBundleMappingCheck() => Scheduler?.ClearTask(ASSET_BUNDLE_MAPPING_CHECK_TASK_KEY);

    /// <summary>
    /// Doesn't move a task that is already scheduled; the new version counts when RefreshTime is
    /// next read.
    /// </summary>
    public void UpdateCurrentlyUsedAssetbundleVersion(string version) => _platformAssetBundleRefreshSetting.CurrentlyUsedVersion = version;

    public override void Stop() => StopAssetBundleMappingCheck();

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.SETTINGS_URL_KEY;

    protected override string GetVersion() => "";

    void SetPrimary(UrlConfig config)
    {
        // Stored before the event, so that listeners who read PrimaryUrlConfig find the new
        // addresses.
        PrimaryUrlConfig = config;
        PlatformEvents.TriggerPlatformUrlConfigUpdatedEvent(config);
    }

    void RequestPlatformSettings<T>(string settingsKey, CallbackContainer<T>? callbacks, Action<T> onSaveModel) where T : class
    {
        var request = CreateRequest<GetRequest>(settingsKey, null, RequestDispatcher.DataType.Unspecified, RequestDispatcher.DataType.Unspecified);
        request.MaxRetries = MaxRetries;
        request.TimeoutPolicy = RequestTimeoutTolerance.FAST;
        request.Headers[PlatformServer.SUPPRESS_CODES_HEADER] = "0";
        // A 304 reply carries no body, so the last one has to be kept along with its ETag.
        request.EtagConfigData = new EtagConfigData { CacheBody = true };
        request.OnRetry = callbacks?.OnRetry;
        Send(request, response => TakeSettings(response, callbacks, onSaveModel));
    }

    /// <summary>The server may just be starting, so a request that didn't get through is tried again.</summary>
    void Send(GetRequest request, OnRequestComplete callback)
    {
        // Remembers the session state in which the request was sent. If Dispatcher.Generation has
        // changed by the end of a delay, the request is dropped and its callback isn't called.
        int generation = Dispatcher.Generation;
        _httpClient.ExecuteRequest(request, response =>
        {
            // Codes from 400 to 499 are an answer that another try won't change: 404 goes straight
            // to the callback, while 503 is tried again until the retries are used up.
            bool isUnreachable = !IsSuccess(response) && response.ResponseCode is < 400 or >= 500;
            if (isUnreachable && request.CurrentRetries < request.MaxRetries)
            {
                // Has to come before the coroutine: the delay is worked out from CurrentRetries,
                // and the limit above is reached only because the count grows.
                request.IncrementCurrentRetryAndTriggerCallback();
                Coroutine.StartCoroutine(Retry());
            }
            else
                callback(response);
        }, false);

        IEnumerator Retry()
        {
            yield return DelayCalculator.ExponentialDelay(request.CurrentRetries, MaxRetryDelaySeconds).TotalSeconds;
            if (Dispatcher.Generation == generation)
                Send(request, callback);
        }
    }

    /// <summary>
    /// Decides both whether to retry and whether to read the body, so a 304 is parsed like a 200.
    /// </summary>
    static bool IsSuccess(HttpResponse response) => response.ResponseCode is 200 or 304;

    void TakeSettings<T>(HttpResponse response, CallbackContainer<T>? callbacks, Action<T> onSaveModel) where T : class
    {
        // Without callbacks even a good reply is dropped unsaved. A caller who only wants the
        // model stored must still pass a container.
        if (callbacks == null)
            return;
        if (!IsSuccess(response))
        {
            callbacks.OnError?.Invoke(Error(response, response.ResponseCode, response.Body));
            return;
        }
        // Stays null when the parser throws, so that broken JSON and an empty result take the same
        // way out below.
        T? settings = null;
        try
        {
            // A missing stream is read as an empty one, and the response's stream is left open
            // when the parser is disposed.
            using var json = new FullJsonIncrementalParsable(response.ResponseStream ?? Stream.Null) { DisposeStream = false };
            settings = json.ToObject<T>();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
        // Without the accounts' address nobody gets in, and the list isn't asked for again.
        if (settings is null or UrlConfig { AuthServerUrl: null or "" })
        {
            (_httpClient as IHttpClientCache)?.ForgetCachedResponse(response.Request);
            // The stored body has to be gone by now, or the next request could be answered with
            // 304 and bring back the same useless text.
            callbacks.OnError?.Invoke(Error(response, ParseFailure, "Failed to parse data."));
            return;
        }
        // Saving comes before OnSuccess, because callbacks rely on the stored model:
        // RequestAllEndpoints counts the dictionary there, and the bundle check reads the new
        // PlatformConfig.
        onSaveModel(settings);
        callbacks.OnSuccess?.Invoke(settings);
    }

    /// <summary>
    /// The code goes in twice, as the error's own code and as the HTTP status, so a parse failure
    /// shows 400 in both even after a 200.
    /// </summary>
    static GSError Error(HttpResponse response, int code, string message) =>
        new(code, message, "platform", response.Request.URL, GSError.ErrorType.PLATFORM, response.Request.Uid, code);

    /// <summary>
    /// Once new bundles are announced no further task is set, so the watch rests until somebody
    /// schedules it again. Without a PlatformConfig nothing is scheduled either.
    /// </summary>
    void ScheduleAssetBundleMappingCheck()
    {
        if (!CheckIfNewAssetBundlesAreAvailable() && PlatformConfig != null)
            Scheduler.ScheduleTask(ASSET_BUNDLE_MAPPING_CHECK_TASK_KEY, RefreshTime, CheckAssetBundleMapping);
    }

    /// <summary>
    /// Worked out anew at each read, from the latest configuration and versions. Without a
    /// configuration or its UpdateConfig it is DateTime.MaxValue, which never falls due.
    /// </summary>
    DateTime RefreshTime => PlatformConfig?.UpdateConfig?.GetConfigRefreshTime(
        _platformAssetBundleRefreshSetting.Version, _platformAssetBundleRefreshSetting.CurrentlyUsedVersion) ?? DateTime.MaxValue;

    /// <summary>
    /// Sends no request, but does raise the event when it returns true. A refresh time equal to the
    /// present moment already counts as due.
    /// </summary>
    bool CheckIfNewAssetBundlesAreAvailable()
    {
        if (PlatformConfig == null || RefreshTime > DateTimeUtils.UtcNow)
            return false;
        PlatformEvents.TriggerNewAssetBundlesAvailableEvent();
        return true;
    }

    /// <summary>
    /// Runs when the refresh time comes. It loads the configuration again before judging, as the
    /// server may have set another time since.
    /// </summary>
    void CheckAssetBundleMapping(Action callback)
    {
        RequestPlatformSettings(_platformAssetBundleRefreshSetting.Endpoint, new CallbackContainer<PlatformConfig>(
            _ => ScheduleAssetBundleMappingCheck(),
            error => Debug.LogErrorFormat("PlatformSettingsService:CheckAssetBundleMapping() Failed to get config {0}", error)), false);
        // Called at once, not after the reply; the next round is started by the success callback
        // above.
        callback();
    }
}
