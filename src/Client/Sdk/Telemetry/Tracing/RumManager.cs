/*
 * Decides whether this session's traces are sent, and to which collector. The constructor switches
 * on the instrumentation and the SDK at once, so that spans are cached before any configuration is
 * known. When both platform events have come, InitialiseRumSettings draws whether the session
 * takes part, and Apply moves RumSdkController into the matching state; later changes go through
 * UpdateRumSettings. OnHubInitialized has to wait for the Hub, whose current section it reads, and
 * OnApplicationQuit stops the instrumentation and the SDK.
 */
using System;
using OrvexLib.ServerInfo.Events;

namespace Vantro.Client.Telemetry;

/// <summary>
/// Owns the traces of all requests, from the first on. Once both configurations of the server are there it knows whether this session
/// sends them, and where.
/// </summary>
public class RumManager
{
    const string DefaultUrl = "http://127.0.0.1:4318";
    const string DefaultUsername = "rum_user";
    const int DefaultMaxTransportErrors = 100;
    /// <summary>
    /// Shared by the first value and its later changes, so that SetAppAttribute finds the entry and
    /// replaces it.
    /// </summary>
    const string SectionAttribute = "zelk.client.current_section";

    readonly TraceInstrumentation[] _traceInstrumentation = [new HttpClientTraceInstrumentation(), new RequestDispatcherTraceInstrumentation()];
    bool _platformConfigEventReceived;
    bool _platformUrlConfigEventReceived;

    static SectionManager Sections => Hub.SectionManager;

    public RumManager()
    {
        foreach (var instrumentation in _traceInstrumentation)
            instrumentation.Enable();
        PlatformEvents.PlatformConfigUpdatedEvent += OnPlatformConfigUpdatedEvent;
        PlatformEvents.OnPlatformUrlConfigUpdatedEvent += OnPlatformUrlConfigUpdatedEvent;
        EnableRum();
    }

    public event Action<RumSettings>? OnSettingsUpdated;

    public RumSettings Settings { get; private set; }
    /// <summary>
    /// Even the fallback settings carry an address and so differ from default; once created, they
    /// count as initialised although their share is 0.
    /// </summary>
    public bool SettingsInitialised => Settings != default;
    public bool CanInitialiseSettings => !SettingsInitialised && _platformConfigEventReceived && _platformUrlConfigEventReceived;

    public void OnHubInitialized()
    {
        AddHubProvidedAttributes();
        Sections.OnSectionChangeCompleted += OnSectionChanged;
        LifecycleManagerEvents.LifecycleQuitEvent += OnApplicationQuit;
    }

    public void OnApplicationQuit()
    {
        LifecycleManagerEvents.LifecycleQuitEvent -= OnApplicationQuit;
        Sections.OnSectionChangeCompleted -= OnSectionChanged;
        PlatformEvents.PlatformConfigUpdatedEvent -= OnPlatformConfigUpdatedEvent;
        PlatformEvents.OnPlatformUrlConfigUpdatedEvent -= OnPlatformUrlConfigUpdatedEvent;
        foreach (var instrumentation in _traceInstrumentation)
            instrumentation.Disable();
        // Spans still cached are dropped by this, not sent.
        RumSdkController.Disable();
    }

    public void RebuildSettings() => UpdateRumSettings(CreateRumSettings());

    /// <summary>Takes them as the server has them now. Without a word from it no session is traced.</summary>
    public RumSettings CreateRumSettings()
    {
        var url = Hub.Initialized ? Hub.App.Services.GetService<PlatformSettingsService>()?.PrimaryUrlConfig?.RumUrl : null;
        var config = Hub.Initialized ? GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig?.RumConfig : null;
        // Address and credentials are used only together; if either source is missing, the whole
        // fallback applies.
        return url == null || config == null
            ? new RumSettings(new(DefaultUrl, TraceTransportNetworkConfig.BasicAuth(DefaultUsername, ""), DefaultMaxTransportErrors, false), 0)
            : new RumSettings(new(
                url, TraceTransportNetworkConfig.BasicAuth(config.RumDataCollectorUsername, config.RumDataCollectorPassword), config.MaxTransportErrors,
                config.Compression), config.Probability);
    }

    static void EnableRum()
    {
        // Enable throws unless the state is Disabled, and Disable does nothing if it already is.
        // The attributes come last, because they are ignored while disabled and Disable empties
        // their list.
        RumSdkController.Disable();
        RumSdkController.Enable();
        AddInitialAttributes();
    }

    static void AddInitialAttributes()
    {
        RumSdkController.AddAppAttribute("zelk.client.version", Versioning.GetGameVersion());
        RumSdkController.AddAppAttribute("zelk.client.kestra_version", DebugInfo.KestraVersion ?? "");
        RumSdkController.AddAppAttribute("zelk.client.environment", EndpointHelper.Endpoint);
        RumSdkController.AddAppAttribute("zelk.device.platform", AppInfo.Platform.ToString());
        RumSdkController.AddAppAttribute("zelk.device.model", DeviceInfo.Model);
        RumSdkController.AddAppAttribute("zelk.device.id", Halvane.NativeInfo.GetAndroidID(false));
    }

    static void AddHubProvidedAttributes()
    {
        RumSdkController.AddAppAttribute(SectionAttribute, Sections.CurrentSection.ToString());
        ServerEvents.OnServerInstanceIdSetEvent += OnServerInstanceIdSet;
    }

    /// <summary>A login that fails later on tells it too.</summary>
    static void OnServerInstanceIdSet(int instanceId) => RumSdkController.SetAppAttribute("zelk.auth.server_instance_id", (long)instanceId);

    static void OnSectionChanged(SectionStatus status) => RumSdkController.SetAppAttribute(SectionAttribute, status.CurrentSection.ToString());

    void OnPlatformUrlConfigUpdatedEvent(UrlConfig urlConfig)
    {
        // One arrival is enough here, since CreateRumSettings reads the address from the service
        // each time and not from the event.
        PlatformEvents.OnPlatformUrlConfigUpdatedEvent -= OnPlatformUrlConfigUpdatedEvent;
        _platformUrlConfigEventReceived = true;
        if (CanInitialiseSettings)
            InitialiseRumSettings();
    }

    void OnPlatformConfigUpdatedEvent()
    {
        // Stays subscribed, unlike the address handler: an update may complete the first setup,
        // rebuild existing settings, or just be noted while the address is still awaited.
        _platformConfigEventReceived = true;
        if (CanInitialiseSettings)
            InitialiseRumSettings();
        else if (SettingsInitialised)
            RebuildSettings();
    }

    void InitialiseRumSettings()
    {
        // Stored before Apply, which reads the settings and passes them to listeners.
        Settings = CreateRumSettings();
        Apply(Settings.CheckEnabledProbability());
    }

    void UpdateRumSettings(RumSettings settings)
    {
        // Equal settings leave a running transport alone; SetNetworkConfig would reset its error
        // count and its timer.
        if (settings == Settings)
            return;

        // Only another share is a reason to draw again.
        var takesPart = settings.EnabledProbability == Settings.EnabledProbability
            ? RumSdkController.State == RumSdkState.Enabled
            : settings.CheckEnabledProbability();
        // With the share unchanged the present state was the answer, so a session stopped by
        // transport errors stays out even if its address is new.
        Settings = settings;
        Apply(takesPart);
    }

    void Apply(bool takesPart)
    {
        // When already Enabled a new config is enough, and cached spans are kept. From Disabled
        // the SDK must first be rebuilt, because EnableTransport accepts only
        // EnabledWaitingTransport.
        if (!takesPart)
            RumSdkController.Disable();
        else if (RumSdkController.State == RumSdkState.Enabled)
            RumSdkController.SetNetworkConfig(Settings.NetworkConfig);
        else
        {
            if (RumSdkController.State == RumSdkState.Disabled)
                EnableRum();
            RumSdkController.EnableTransport(Settings.NetworkConfig);
        }

        OnSettingsUpdated?.Raise(Settings);
    }
}
