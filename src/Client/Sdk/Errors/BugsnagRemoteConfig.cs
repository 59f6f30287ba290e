/*
 * Keeps the error report settings in force as static properties, which BugsnagPackage and
 * BugsnagReporter read when they start. LoadCachedValues fills them from the preferences, with the
 * packaged config as fallback. ProcessRemoteConfig lays the publisher's JSON over them, and
 * StoreValues writes the result back for the next start. Values have to be loaded before
 * BugsnagPackage.Init, since a later change doesn't reach a library that already runs. The same
 * preference keys appear in loading, storing and clearing and must stay equal in all three.
 */
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>What the publisher changes in the error reports. It counts from the next start on: the library is set up once.</summary>
public class BugsnagRemoteConfig(BugsnagConfig? bugsnagConfig) : IRemoteConfigProcessor
{
    /// <summary>
    /// Stands before each preference key, so "BugsnagNotifyLevel" is kept as
    /// "ZR.ErrorReporter.BugsnagNotifyLevel". Changing it would orphan the values already stored on
    /// devices.
    /// </summary>
    const string KeyPrefix = "ZR.ErrorReporter.";
    const int DEFAULT_BUGSNAG_REPORT_PERCENTAGE = 100;

    /// <summary>
    /// Static, so that BugsnagPackage and BugsnagReporter can read it without holding the
    /// processor. Until LoadCachedValues runs, the initial values here count.
    /// </summary>
    public static int BugsnagReportPercentage { get; private set; } = DEFAULT_BUGSNAG_REPORT_PERCENTAGE;
    public static LogKind BugsnagNotifyLevel { get; private set; } = LogKind.Exception;
    public static int BugsnagMaximumBreadcrumbs { get; private set; } = 25;
    public static bool BugsnagAutoCaptureSessions { get; private set; } = true;
    public static bool BugsnagAutoDetectAnrs { get; private set; } = true;
    public static bool BugsnagAutoNotify { get; private set; } = true;
    public static LogKind BugsnagBreadcrumbLogLevel { get; private set; } = LogKind.Log;
    public static int BugsnagUniqueLogsTimePeriod { get; private set; } = 5;
    public static int BugsnagEnabledBreadcrumbTypes { get; private set; } = -1;
    public static bool BugsnagUncaughtExceptionsHandled { get; private set; } = true;

    public void LoadCachedValues()
    {
        // These two have no counterpart in BugsnagConfig, so they fall back to constants and are
        // read before the check for a missing config.
        BugsnagReportPercentage = ReadNumber("BugsnagReportPercentage", DEFAULT_BUGSNAG_REPORT_PERCENTAGE);
        BugsnagUncaughtExceptionsHandled = ReadFlag("BugsnagUncaughtExceptionsHandled", true);
        // A game without the settings reports nothing, whatever stands here.
        if (bugsnagConfig == null)
            return;

        BugsnagNotifyLevel = ReadLevel("BugsnagNotifyLevel", bugsnagConfig.BugsnagNotifyLevel);
        BugsnagMaximumBreadcrumbs = ReadNumber("BugsnagMaximumBreadcrumbs", bugsnagConfig.BugsnagMaximumBreadcrumbs);
        // The preference key is spelled differently from the property. StoreValues and
        // ClearCachedValues use this same spelling; a change in one place alone would lose the
        // stored value.
        BugsnagAutoCaptureSessions = ReadFlag("BugsnagAutocaptureSession", bugsnagConfig.BugsnagAutoCaptureSessions);
        BugsnagAutoDetectAnrs = ReadFlag("BugsnagAutodetectAnrs", bugsnagConfig.BugsnagAutoDetectAnrs);
        BugsnagAutoNotify = ReadFlag("BugsnagAutoNotify", bugsnagConfig.BugsnagAutoNotify);
        BugsnagBreadcrumbLogLevel = ReadLevel("BugsnagBreadcrumbLogLevel", bugsnagConfig.BreadcrumbLogLevel);
        BugsnagUniqueLogsTimePeriod = ReadNumber("BugsnagUniqueLogsTimePeriod", bugsnagConfig.UniqueLogsTimePeriod);
        BugsnagEnabledBreadcrumbTypes = ReadNumber("BugsnagEnabledBreadcrumbTypes", bugsnagConfig.EnabledBreadcrumbTypes);
    }

    public void StoreValues()
    {
        // Writes whatever the properties hold now, fallbacks included. From then on a stored value
        // wins over the packaged config, even if a later build ships a different one, until
        // ClearCachedValues removes it.
        Preferences.SetInt(KeyPrefix + "BugsnagReportPercentage", BugsnagReportPercentage);
        Preferences.SetText(KeyPrefix + "BugsnagNotifyLevel", BugsnagNotifyLevel.AsText());
        Preferences.SetInt(KeyPrefix + "BugsnagMaximumBreadcrumbs", BugsnagMaximumBreadcrumbs);
        WriteFlag("BugsnagAutocaptureSession", BugsnagAutoCaptureSessions);
        WriteFlag("BugsnagAutodetectAnrs", BugsnagAutoDetectAnrs);
        WriteFlag("BugsnagAutoNotify", BugsnagAutoNotify);
        Preferences.SetText(KeyPrefix + "BugsnagBreadcrumbLogLevel", BugsnagBreadcrumbLogLevel.AsText());
        Preferences.SetInt(KeyPrefix + "BugsnagUniqueLogsTimePeriod", BugsnagUniqueLogsTimePeriod);
        Preferences.SetInt(KeyPrefix + "BugsnagEnabledBreadcrumbTypes", BugsnagEnabledBreadcrumbTypes);
        WriteFlag("BugsnagUncaughtExceptionsHandled", BugsnagUncaughtExceptionsHandled);
    }

    public void ProcessRemoteConfig(JToken json)
    {
        // Without this section nothing changes, and the values from the preferences or the config
        // stay in force.
        if (json["error_reporter"]?["bugsnag"] is not { } wanted)
            return;

        // Each setting is optional: an absent or null entry casts to null and keeps the current
        // value. With 100 in force, {"bugsnag_report_percentage": 20} gives 20 and leaves the
        // other settings as they are.
        BugsnagReportPercentage = (int?)wanted["bugsnag_report_percentage"] ?? BugsnagReportPercentage;
        BugsnagNotifyLevel = Level(wanted["bugsnag_notify_level"], BugsnagNotifyLevel);
        BugsnagMaximumBreadcrumbs = (int?)wanted["bugsnag_max_breadcrumbs"] ?? BugsnagMaximumBreadcrumbs;
        BugsnagAutoCaptureSessions = (bool?)wanted["bugsnag_autocapture_sessions"] ?? BugsnagAutoCaptureSessions;
        BugsnagAutoDetectAnrs = (bool?)wanted["bugsnag_auto_detect_anrs"] ?? BugsnagAutoDetectAnrs;
        BugsnagAutoNotify = (bool?)wanted["bugsnag_auto_notify"] ?? BugsnagAutoNotify;
        BugsnagBreadcrumbLogLevel = Level(wanted["bugsnag_breadcrumb_log_level"], BugsnagBreadcrumbLogLevel);
        BugsnagUniqueLogsTimePeriod = (int?)wanted["bugsnag_unique_logs_time_period"] ?? BugsnagUniqueLogsTimePeriod;
        BugsnagEnabledBreadcrumbTypes = (int?)wanted["bugsnag_enabled_breadcrumb_types"] ?? BugsnagEnabledBreadcrumbTypes;
        BugsnagUncaughtExceptionsHandled = (bool?)wanted["bugsnag_uncaught_exceptions_handled"] ?? BugsnagUncaughtExceptionsHandled;
    }

    public virtual void ClearCachedValues()
    {
        // Deletes only the stored values; the static properties keep theirs until they are loaded
        // again. A new setting needs its key in this list too, or it would outlive a clearing.
        foreach (var key in (string[])["BugsnagReportPercentage", "BugsnagNotifyLevel", "BugsnagMaximumBreadcrumbs", "BugsnagAutocaptureSession",
            "BugsnagAutodetectAnrs", "BugsnagAutoNotify", "BugsnagBreadcrumbLogLevel", "BugsnagUniqueLogsTimePeriod", "BugsnagEnabledBreadcrumbTypes",
            "BugsnagUncaughtExceptionsHandled"])
            Preferences.Delete(KeyPrefix + key);
    }

    /// <summary>
    /// Absent or null text keeps the current level; other text goes through SetLogType.
    /// </summary>
    static LogKind Level(JToken? text, LogKind current) => (string?)text is { } level ? current.SetLogType(level) : current;

    /// <summary>
    /// Has is asked first, so that a level never stored gives the fallback unchanged instead of
    /// passing missing text to SetLogType.
    /// </summary>
    static LogKind ReadLevel(string key, LogKind fallback) =>
        Preferences.Has(KeyPrefix + key) ? fallback.SetLogType(Preferences.GetText(KeyPrefix + key)) : fallback;

    static int ReadNumber(string key, int fallback) => Preferences.GetInt(KeyPrefix + key, fallback);

    /// <summary>
    /// Flags are stored as text by WriteFlag. Just the exact "true" counts as set: a stored "True"
    /// or "1" reads as false, and only a missing key gives the fallback.
    /// </summary>
    static bool ReadFlag(string key, bool fallback) => Preferences.Has(KeyPrefix + key) ? Preferences.GetText(KeyPrefix + key) == "true" : fallback;

    static void WriteFlag(string key, bool value) => Preferences.SetText(KeyPrefix + key, value ? "true" : "false");
}
