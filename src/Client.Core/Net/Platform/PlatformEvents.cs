/*
 * Lets code that learns something about the platform announce it to listeners it doesn't know.
 * Each announcement pairs an event with a static Trigger method, which raises it with the values
 * it was given. The state event is a plain delegate behind its own accessors, the others are
 * HubEvent fields.
 */
using Vantro.Log;

namespace Vantro.OrvexPlatform;

/// <summary>What the platform's services announce. A handler is held once.</summary>
public static class PlatformEvents
{
    public delegate void PlatformStateChangeEvent(PlatformState.PlatformStates newState);

    static PlatformStateChangeEvent? stateChanged;

    public static event PlatformStateChangeEvent OnPlatformStateChange
    {
        // Subtracting first keeps a handler from being held twice: with A held, adding A gives (A
        // - A) + A, so A is called once, after those added since. Subtracting a handler that isn't
        // held changes nothing.
        add => stateChanged = stateChanged - value + value;
        remove => stateChanged -= value;
    }

    public static HubEvent NewAssetBundlesAvailableEvent;

    public static HubEvent PlatformConfigUpdatedEvent;

    public static HubEvent<UrlConfig> OnPlatformUrlConfigUpdatedEvent;

    public static HubEvent<LogLevel, string, object[]> PlatformLogEvent;

    public static void TriggerPlatformStateChange(PlatformState.PlatformStates newState) => stateChanged?.RaiseBy(listener => listener(newState));
    public static void TriggerNewAssetBundlesAvailableEvent() => NewAssetBundlesAvailableEvent.Raise();
    public static void TriggerPlatformConfigUpdatedEvent() => PlatformConfigUpdatedEvent.Raise();
    public static void TriggerPlatformUrlConfigUpdatedEvent(UrlConfig urlConfig) => OnPlatformUrlConfigUpdatedEvent.Raise(urlConfig);

    public static void TriggerPlatformLogEvent(LogLevel logLevel, string message, params object[] parameters) =>
        PlatformLogEvent.Raise(logLevel, message, parameters);
}
