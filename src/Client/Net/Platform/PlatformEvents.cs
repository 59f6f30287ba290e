/*
 * Passes the platform's announcements from whoever triggers them to whoever has subscribed. Each
 * event has a private delegate behind it, which its accessors change and its trigger method
 * invokes. The state is static, so a subscriber stays referenced until it removes its handler.
 */
using System;
using Vantro.Log;
using Vantro.OrvexPlatform.Models;

namespace Vantro.OrvexPlatform;

/// <summary>What the platform's services announce. A handler is held once.</summary>
public static class PlatformEvents
{
    public delegate void PlatformStateChangeEvent(PlatformState.PlatformStates newState);

    static PlatformStateChangeEvent stateChanged;
    static Action newAssetBundlesAvailable;
    static Action configUpdated;
    static Action<UrlConfig> urlConfigUpdated;
    static Action<LogLevel, string, object[]> logged;

    public static event PlatformStateChangeEvent OnPlatformStateChange
    {
        // Taking the handler away before adding it keeps it from being held twice. Subscribing
        // again moves it to the end: with A and B held, adding A gives B, A. On an empty event the
        // subtraction gives null and the addition just the handler.
        add => stateChanged = stateChanged - value + value;
        // Removing a handler that is not held changes nothing.
        remove => stateChanged -= value;
    }

    public static event Action NewAssetBundlesAvailableEvent
    {
        add => newAssetBundlesAvailable = newAssetBundlesAvailable - value + value;
        remove => newAssetBundlesAvailable -= value;
    }

    public static event Action PlatformConfigUpdatedEvent
    {
        add => configUpdated = configUpdated - value + value;
        remove => configUpdated -= value;
    }

    public static event Action<UrlConfig> OnPlatformUrlConfigUpdatedEvent
    {
        add => urlConfigUpdated = urlConfigUpdated - value + value;
        remove => urlConfigUpdated -= value;
    }

    public static event Action<LogLevel, string, object[]> PlatformLogEvent
    {
        add => logged = logged - value + value;
        remove => logged -= value;
    }

    /// <summary>
    /// Runs the handlers in order on the caller's thread; with none subscribed, nothing happens. An
    /// exception from one handler reaches the caller and keeps the later ones from running.
    /// </summary>
    public static void TriggerPlatformStateChange(PlatformState.PlatformStates newState) => stateChanged?.Invoke(newState);
    public static void TriggerNewAssetBundlesAvailableEvent() => newAssetBundlesAvailable?.Invoke();
    public static void TriggerPlatformConfigUpdatedEvent() => configUpdated?.Invoke();
    public static void TriggerPlatformUrlConfigUpdatedEvent(UrlConfig urlConfig) => urlConfigUpdated?.Invoke(urlConfig);

    public static void TriggerPlatformLogEvent(LogLevel logLevel, string message, params object[] parameters) =>
        logged?.Invoke(logLevel, message, parameters);
}
