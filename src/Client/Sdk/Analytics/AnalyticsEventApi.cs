/*
 * Turns calls from the game and from other analytics classes into named events and hands them to
 * the batch builder, which gathers them. The typed methods collect their values in a dictionary
 * and go through Track, while custom events and device properties call the builder directly.
 * Values set here and extra parameters from the caller travel as two separate dictionaries. The
 * instance keeps a counter for UI events and the warm start flag, so callers should share one
 * instance. The install event also depends on a flag stored in the preferences.
 */
using System;
using System.Collections.Generic;

namespace Halvane;

public class AnalyticsEventApi(IBatchBuilderService batchBuilder, IUserIdProvider userIdProvider, CommandLineArgsProvider arguments) : IAnalyticsEventInternalApi
{
    /// <summary>
    /// Stored on the device; under another key, installations that have already reported would
    /// report once more.
    /// </summary>
    const string InstallTrackedKey = "Halvane.Analytics.InstallTracked";
    const string LandingArgument = "--tracking_payload";

    /// <summary>
    /// Number of the next UI event. It lives in memory, so each run starts at 1 again.
    /// </summary>
    int uiIndex = 1;

    /// <summary>Whether the program runs already, as it does in each session but the first.</summary>
    bool _isWarmStart = Hub.Bequest.SessionCount > 0;

    public void TrackCustomEvent(string eventName, Dictionary<string, object?> parameters, EventPriority priority) =>
        TrackCustomEvent(EventType.Game, eventName, parameters, priority);

    /// <summary>
    /// The caller's parameters go in the last argument; the one before it, which Track uses for
    /// values set here, stays null.
    /// </summary>
    public void TrackCustomEvent(EventType eventType, string eventName, Dictionary<string, object?> parameters, EventPriority priority) =>
        batchBuilder.AddEvent(eventType, eventName, priority, null, parameters);

    /// <summary>
    /// Wraps the single value under its own name, so "level" with 5 becomes the property "level"
    /// holding { level: 5 }.
    /// </summary>
    public void TrackDeviceProperty(string propertyName, object? propertyValue) =>
        TrackDeviceProperty(propertyName, new Dictionary<string, object?> { [propertyName] = propertyValue });

    public void TrackDeviceProperty(string propertyName, Dictionary<string, object?> propertiesValue) =>
        batchBuilder.AddEvent(EventType.DeviceProperty, propertyName, EventPriority.High, propertiesValue, null);

    public void SendNow() => batchBuilder.Flush(null, allowSend: true);

    public void TrackAppOpen(string deeplinkId, Dictionary<string, object?>? parameters = null)
    {
        // The flag is read here, before it is set below. In a first session the first call reports
        // false and later calls report true; with earlier sessions counted, each call reports
        // true.
        var values = new Dictionary<string, object?> { ["is_warm_start"] = _isWarmStart };
        AddIfKnown(values, "deeplink_id", deeplinkId);
        AddOrigin(values);
        _isWarmStart = true;
        Track("sys.app_open", values, parameters);
    }

    public void TrackInstall(Dictionary<string, object?>? externalParameters = null)
    {
        // The stored flag makes repeated calls harmless, in this run and in later ones, for as
        // long as the preferences are kept.
        if (Preferences.GetInt(InstallTrackedKey) != 0)
            return;

        var values = new Dictionary<string, object?>();
        AddOrigin(values);
        Track("sys.install", values, externalParameters);
        // Set after the event has been handed over: if that throws, the flag stays unset and the
        // next call tries again. Saving at once keeps the flag for the next start.
        Preferences.SetInt(InstallTrackedKey, 1);
        Preferences.Save();
    }

    /// <summary>
    /// The advertising id is sent even when it is null, so the key is present in each of these
    /// events.
    /// </summary>
    public void TrackAdvertisingTracking(
        string? advertisingId, AdvertisingType advertisingType, Platform platform, AuthorisationStatus authorisationStatus,
        Dictionary<string, object?>? externalParameters = null) => Track("sys.advertising_tracking", new()
        {
            ["advertising_id"] = advertisingId,
            ["advertising_type"] = advertisingType.Value,
            ["platform"] = platform.Value,
            ["authorisation_status"] = authorisationStatus.Value
        }, externalParameters);

    /// <summary>
    /// Screen and interaction keys are present in each event, with null where the caller has
    /// nothing, while the previous screen, flow, content and section are left out when null.
    /// </summary>
    public void TrackUI(
        string screenId, string screenName, UIScreenType screenType, string screenCategory, string screenSubcategory, UIInteractionType interactionType,
        string interactionObject, string? previousScreenId = null, string? previousScreenName = null, string? previousScreenCategory = null,
        UIInteractionObjectCategory? interactionObjectCategory = null, string? flowName = null, int? flowOrder = null, string? screenContent = null,
        string? screenSection = null, Dictionary<string, object?>? externalParameters = null)
    {
        var values = new Dictionary<string, object?>
        {
            ["screen_id"] = screenId,
            ["screen_name"] = screenName,
            ["screen_type"] = screenType?.Value,
            ["screen_category"] = screenCategory,
            ["screen_subcategory"] = screenSubcategory
        };
        AddIfKnown(values, "previous_screen_id", previousScreenId);
        AddIfKnown(values, "previous_screen_name", previousScreenName);
        AddIfKnown(values, "previous_screen_category", previousScreenCategory);
        // Uses the number and then raises it: the first call sends 1 and the second 2, which gives
        // the order of UI events within a run.
        values.Add("index", uiIndex++);
        values.Add("interaction_type", interactionType?.Value);
        values.Add("interaction_object", interactionObject);
        AddIfKnown(values, "interaction_object_category", interactionObjectCategory?.Value);
        AddIfKnown(values, "screen_content", screenContent);
        AddIfKnown(values, "flow_name", flowName);
        // A null int? is boxed as a null reference and left out, whereas an order of 0 is sent.
        AddIfKnown(values, "flow_order", flowOrder);
        AddIfKnown(values, "screen_section", screenSection);
        Track("sys.ui", values, externalParameters);
    }

    public void TrackFpsRecorder(FrameRates rates, string? context, Dictionary<string, object?>? externalParameters = null)
    {
        // The battery level and the active scene are read at the time of reporting, not while the
        // frames were measured. Without an active scene the key holds null.
        var values = new Dictionary<string, object?>
        {
            ["battery_level"] = NativeInfo.GetBatteryLevel(),
            ["fps_average"] = rates.Average,
            ["fps_high"] = rates.High,
            ["fps_low"] = rates.Low,
            ["fps_samples"] = (float)rates.Samples,
            ["fps_stddev"] = rates.Deviation,
            ["scene"] = Scenes.Active?.Name
        };
        AddIfKnown(values, "context", context);
        values.Add("fps_droprate", rates.DropRate);
        Track("sys.framerate", values, externalParameters);
    }

    public void TrackHeartbeat(string? heartBeatContext = null, long? timeOverride = null, Dictionary<string, object?>? externalParameters = null)
    {
        var values = new Dictionary<string, object?>();
        AddIfKnown(values, "heartbeat_context", heartBeatContext);
        // The key is declared by the batch builder, so both sides must use the same constant.
        // Without an override it is left out.
        AddIfKnown(values, BatchBuilderService.TimeOverride, timeOverride);
        Track("sys.heartbeat", values, externalParameters);
    }

    /// <summary>
    /// The frame count is taken at the moment of the call, while the time comes from the caller.
    /// </summary>
    public void TrackStartupComplete(float timeSinceStartup, Dictionary<string, object?>? externalParameters = null) =>
        Track("startup_complete", new() { ["frame_count"] = Clock.Frame, ["time_since_startup"] = timeSinceStartup }, externalParameters);

    /// <summary>
    /// The event's name also serves as the key of the link. A null link is still reported, with a
    /// null value.
    /// </summary>
    public void TrackDeepLink(Uri? uri, Dictionary<string, object?>? externalParameters = null) =>
        Track("sys.deeplink_opened", new() { ["sys.deeplink_opened"] = uri?.ToString() }, externalParameters);

    /// <summary>
    /// Takes a snapshot of hardware and display at the time of the call. The device type is fixed,
    /// and any mode other than Windowed counts as fullscreen, with the exact mode sent beside it.
    /// </summary>
    public void TrackDeviceProperties(Dictionary<string, object?>? externalParameters = null) => Track("sys.device_properties", new()
    {
        ["gpu_name"] = DeviceInfo.GraphicsName,
        ["cpu_name"] = DeviceInfo.Processor,
        ["device_unique_id"] = NativeInfo.GetAndroidID(false),
        ["system_memory"] = DeviceInfo.SystemMemory,
        ["gpu_memory"] = DeviceInfo.GraphicsMemory,
        ["model"] = DeviceInfo.Model,
        ["device_type"] = "Desktop",
        ["processor_count"] = DeviceInfo.ProcessorCount,
        ["processor_frequency_mhz"] = DeviceInfo.ProcessorFrequency,
        ["graphics_device_vendor"] = DeviceInfo.GraphicsVendor,
        ["graphics_device_vendor_id"] = DeviceInfo.GraphicsVendorId,
        ["graphics_device_id"] = DeviceInfo.GraphicsDeviceId,
        ["graphics_device_type"] = DeviceInfo.GraphicsVersion,
        ["graphics_shader_level"] = DeviceInfo.GraphicsShaderLevel,
        ["supports_compute_shaders"] = DeviceInfo.SupportsComputeShaders,
        ["screen_width"] = Screen.Width,
        ["screen_height"] = Screen.Height,
        ["screen_dpi"] = Screen.Dpi,
        ["screen_fullscreen"] = Display.Mode != FullScreenMode.Windowed,
        ["screen_fullscreen_mode"] = Display.Mode
    }, externalParameters);

    /// <summary>
    /// The package versions arrive as one ready text from the caller and are not parsed here.
    /// </summary>
    public void TrackSDKPackages(
        Engine engine, string engineVersion, string identifier, string packages, Dictionary<string, object?>? externalParameters = null) =>
        Track("sys.sdk_packages", new()
        {
            ["engine"] = engine.Value,
            ["engine_version"] = engineVersion,
            ["bundle_id"] = identifier,
            ["sdk_packages_versions"] = packages
        }, externalParameters);

    /// <summary>
    /// Fixes the type to Game and the priority to High for the typed events. As the two
    /// dictionaries are not merged here, a key present in both does not throw at this point.
    /// </summary>
    void Track(string eventName, Dictionary<string, object?> values, Dictionary<string, object?>? externalParameters) =>
        batchBuilder.AddEvent(EventType.Game, eventName, EventPriority.High, values, externalParameters);

    /// <summary>Adds who plays, and what led them here.</summary>
    void AddOrigin(Dictionary<string, object?> values)
    {
        // Add throws on a key that is already there, so the dictionary passed in must not hold any
        // of these three yet.
        values.Add("app_version", AppInfo.Version);
        values.Add("user_id", userIdProvider.UserId);
        // The pattern rejects null as well as an empty text, so the key appears just when the
        // argument has a value.
        if (arguments.GetArgument(LandingArgument) is { Length: > 0 } landing)
            values.Add("user_landing_id", landing);
    }

    static void AddIfKnown(Dictionary<string, object?> values, string key, object? value)
    {
        // Null alone counts as unknown: 0, false and an empty text are added.
        if (value != null)
            values.Add(key, value);
    }
}
