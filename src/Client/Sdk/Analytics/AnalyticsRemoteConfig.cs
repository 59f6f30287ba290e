/*
 * Holds the tunable values of the reports in static properties, which the analytics classes read
 * directly. They begin with built-in defaults; LoadCachedValues replaces them from the
 * preferences, ProcessRemoteConfig from the server's JSON, and StoreValues writes them back under
 * the same keys. Take decides for each number whether the new value, the current one or the
 * default holds. The sampling id is different: it is drawn on the device and stored, not sent by
 * the server.
 */
using System;
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>What the publisher can change in the reports. What is read when the package is made keeps its default.</summary>
public class AnalyticsRemoteConfig : IRemoteConfigProcessor
{
    /// <summary>
    /// Means that no number has been drawn yet. It lies just above the drawn range of 1 to 99, so
    /// it cannot be mistaken for a real draw.
    /// </summary>
    const int NoSamplingId = 100;
    const string SamplingIdKey = "ZR.Heartbeat.SamplingId";

    /// <summary>
    /// Holds the outcome after sampling, not just the server's switch.
    /// </summary>
    public static bool HeartbeatPulseEnabled { get; private set; } = true;

    /// <summary>Seconds, as all other times here.</summary>
    public static float HeartbeatPulseInterval { get; private set; } = 15;

    /// <summary>Goes from 1 to 99: a share of all installations takes part.</summary>
    public static int HeartbeatSamplingId { get; private set; } = NoSamplingId;
    public static float HeartbeatBackfillThreshold { get; private set; } = 60;
    public static bool PerformanceFPSReportingEnabled { get; private set; } = true;
    public static float PerformanceFPSReportingInterval { get; private set; } = 60;
    public static int FlushTime { get; private set; } = 120;
    public static float RegisterRetryBaseDelay { get; private set; } = 0.5f;
    public static float RegisterRetryMaxDelay { get; private set; } = 15;
    public static float SendEventsRetryBaseDelay { get; private set; } = 0.5f;
    public static float SendEventsRetryMaxDelay { get; private set; } = 5;
    public static int SendEventsRetryMaxRetries { get; private set; } = 5;
    public static int MaxStoredBatches { get; private set; } = 300;

    /// <summary>
    /// Keys without a stored value give the default. The same defaults stand at the properties and,
    /// for the numbers, in ProcessRemoteConfig, so a change has to be made in each place.
    /// </summary>
    public void LoadCachedValues()
    {
        // Switches are stored as text, and anything other than exactly "true" means off.
        HeartbeatPulseEnabled = Preferences.GetText("ZR.Heartbeat.Enabled", "true") == "true";
        HeartbeatPulseInterval = Preferences.GetFloat("ZR.Heartbeat.Interval", 15);
        HeartbeatSamplingId = Preferences.GetInt(SamplingIdKey, NoSamplingId);
        HeartbeatBackfillThreshold = Preferences.GetFloat("ZR.Heartbeat.BackfillThreshold", 60);
        PerformanceFPSReportingEnabled = Preferences.GetText("ZR.Performance.FPSReportingEnabled", "true") == "true";
        PerformanceFPSReportingInterval = Preferences.GetFloat("ZR.Performance.FPSReportingInterval", 60);
        FlushTime = Preferences.GetInt("ZR.Analytics.FlushTime", 120);
        RegisterRetryBaseDelay = Preferences.GetFloat("ZR.Analytics.RegisterBaseDelay", 0.5f);
        RegisterRetryMaxDelay = Preferences.GetFloat("ZR.Analytics.RegisterMaxDelay", 15);
        SendEventsRetryBaseDelay = Preferences.GetFloat("ZR.Analytics.SendEventsBaseDelay", 0.5f);
        SendEventsRetryMaxDelay = Preferences.GetFloat("ZR.Analytics.SendEventsMaxDelay", 5);
        SendEventsRetryMaxRetries = Preferences.GetInt("ZR.Analytics.SendEventsMaxRetries", 5);
        MaxStoredBatches = Preferences.GetInt("ZR.Analytics.MaxBatchesStored", 300);
    }

    /// <summary>
    /// Keys and types must match those in LoadCachedValues, or a value would be lost at the next
    /// start.
    /// </summary>
    public void StoreValues()
    {
        Preferences.SetText("ZR.Heartbeat.Enabled", HeartbeatPulseEnabled ? "true" : "false");
        Preferences.SetFloat("ZR.Heartbeat.Interval", HeartbeatPulseInterval);
        Preferences.SetInt(SamplingIdKey, HeartbeatSamplingId);
        Preferences.SetFloat("ZR.Heartbeat.BackfillThreshold", HeartbeatBackfillThreshold);
        Preferences.SetText("ZR.Performance.FPSReportingEnabled", PerformanceFPSReportingEnabled ? "true" : "false");
        Preferences.SetFloat("ZR.Performance.FPSReportingInterval", PerformanceFPSReportingInterval);
        Preferences.SetInt("ZR.Analytics.FlushTime", FlushTime);
        Preferences.SetFloat("ZR.Analytics.RegisterBaseDelay", RegisterRetryBaseDelay);
        Preferences.SetFloat("ZR.Analytics.RegisterMaxDelay", RegisterRetryMaxDelay);
        Preferences.SetFloat("ZR.Analytics.SendEventsBaseDelay", SendEventsRetryBaseDelay);
        Preferences.SetFloat("ZR.Analytics.SendEventsMaxDelay", SendEventsRetryMaxDelay);
        Preferences.SetInt("ZR.Analytics.SendEventsMaxRetries", SendEventsRetryMaxRetries);
        Preferences.SetInt("ZR.Analytics.MaxBatchesStored", MaxStoredBatches);
    }

    /// <summary>
    /// Each section is optional; a missing one leaves its values as they are.
    /// </summary>
    public void ProcessRemoteConfig(JToken json)
    {
        // Must come first, because the heartbeat switch below compares the drawn number with the
        // server's percentage.
        DrawSamplingId();
        if (json["heartbeat"] is { } heartbeat)
        {
            // With 20 in force, a missing interval keeps 20, an interval of 30 is taken, and 90 is
            // out of range and gives 15.
            HeartbeatPulseInterval = Take(heartbeat, "interval", HeartbeatPulseInterval, static seconds => seconds is >= 1 and <= 60, 15);
            HeartbeatBackfillThreshold = Take(heartbeat, "backfill_threshold", HeartbeatBackfillThreshold, static seconds => seconds is >= 1 and <= 60, 60);
            // The drawn number must not exceed the percentage: with 30 drawn, 30 percent turns the
            // heartbeat on and 29 turns it off. At 100 every drawn number passes; a missing
            // percentage counts as 0, which none does.
            HeartbeatPulseEnabled = ((bool?)heartbeat["enabled"] ?? HeartbeatPulseEnabled) && HeartbeatSamplingId <= ((int?)heartbeat["samplingPercentage"] ?? 0);
        }

        if (json["performance_reporting"] is { } performance)
        {
            PerformanceFPSReportingEnabled = (bool?)performance["fps_reporting_enabled"] ?? PerformanceFPSReportingEnabled;
            // Has a lower bound but no upper one, unlike the heartbeat's interval.
            PerformanceFPSReportingInterval =
                Take(performance, "fps_reporting_interval", PerformanceFPSReportingInterval, static seconds => seconds >= 1, 60);
        }

        if (json["analytics_config"] is not { } analytics)
            return;

        // Zero is accepted here, whereas the retry delays below must be greater than zero.
        FlushTime = Take(analytics, "flush_time", FlushTime, static seconds => seconds >= 0, 120);
        RegisterRetryBaseDelay = Take(analytics, "register_retry_base_delay", RegisterRetryBaseDelay, static seconds => seconds > 0, 0.5f);
        RegisterRetryMaxDelay = Take(analytics, "register_retry_max_delay", RegisterRetryMaxDelay, static seconds => seconds > 0, 15);
        SendEventsRetryBaseDelay = Take(analytics, "send_events_retry_base_delay", SendEventsRetryBaseDelay, static seconds => seconds > 0, 0.5f);
        SendEventsRetryMaxDelay = Take(analytics, "send_events_retry_max_delay", SendEventsRetryMaxDelay, static seconds => seconds > 0, 5);
        SendEventsRetryMaxRetries = Take(analytics, "send_events_retry_max_retries", SendEventsRetryMaxRetries, static count => count >= 1, 5);
        MaxStoredBatches = Take(analytics, "max_batches_stored", MaxStoredBatches, static count => count >= 1, 300);
    }

    /// <summary>
    /// A missing key keeps the current value, a value that passes the check is taken, and one that
    /// fails gives the fallback, not the current value.
    /// </summary>
    static T Take<T>(JToken section, string key, T current, Predicate<T> isSound, T fallback) =>
        section[key] is not { } value ? current : value.Value<T>() is { } wanted && isSound(wanted) ? wanted : fallback;

    static void DrawSamplingId()
    {
        // Read from the preferences again, so a number drawn in an earlier run is kept.
        HeartbeatSamplingId = Preferences.GetInt(SamplingIdKey, NoSamplingId);
        if (HeartbeatSamplingId != NoSamplingId)
            return;

        // The upper bound is exclusive, so this gives 1 to 99 and never the mark for "not drawn".
        HeartbeatSamplingId = Chance.Source.Next(1, NoSamplingId);
        // Saved at once, so that the installation keeps its number and stays on the same side of
        // an unchanged percentage.
        Preferences.SetInt(SamplingIdKey, HeartbeatSamplingId);
        Preferences.Save();
    }
}
