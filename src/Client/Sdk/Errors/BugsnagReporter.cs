/*
 * Passes breadcrumbs, user data and exceptions on to the Bugsnag library. Init must come first: it
 * picks the key for the release mode, starts the library with the values from BugsnagRemoteConfig
 * and sets the initialized flag. Until then, or if settings or key are missing, the other methods
 * drop their calls. BeforeNotify is hooked in at Init and completes reports on their way out with
 * the user id and the last logged message.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;

namespace Halvane;

/// <summary>Hands on what the game reports. Without a key for this kind of build it stays silent.</summary>
public class BugsnagReporter : IErrorReporter
{
    const string ScriptingBackend = "CoreCLR";

    readonly CommonConfig? _commonConfig = CommonConfig.GetConfig(false);
    readonly BugsnagConfig? _bugsnagConfig = BugsnagConfig.GetConfig(false);
    IUserIdProvider? _userIdProvider;
    bool initialized;

    public bool IsEnabled => initialized;

    public void Init(IUserIdProvider userIdProvider)
    {
        // Kept for BeforeNotify, which asks it for the id at the time of each report rather than
        // once here.
        _userIdProvider = userIdProvider;
        if (_commonConfig == null || _bugsnagConfig == null)
            return;

        var isProduction = _commonConfig.IsProductionMode;
        var key = isProduction ? _bugsnagConfig.BugsnagProdAndroidApiKey : _bugsnagConfig.BugsnagDevAndroidApiKey;
        if (key == "")
            return;

        // The settings are read once, here. ANR detection needs both flags: with BugsnagAutoNotify
        // false it is off even if BugsnagAutoDetectAnrs is true. A BugsnagUniqueLogsTimePeriod of
        // 5 becomes a span of five seconds.
        Bugsnag.Start(new BugsnagConfiguration(key)
        {
            AutoDetectErrors = BugsnagRemoteConfig.BugsnagAutoNotify,
            AutoDetectAnrs = BugsnagRemoteConfig.BugsnagAutoNotify && BugsnagRemoteConfig.BugsnagAutoDetectAnrs,
            AutoTrackSessions = BugsnagRemoteConfig.BugsnagAutoCaptureSessions,
            UniqueLogsPeriod = TimeSpan.FromSeconds(BugsnagRemoteConfig.BugsnagUniqueLogsTimePeriod),
            NotifyLevel = BugsnagRemoteConfig.BugsnagNotifyLevel,
            MaximumBreadcrumbs = BugsnagRemoteConfig.BugsnagMaximumBreadcrumbs,
            EnabledBreadcrumbTypes = GetEnabledBreadcrumbTypes(BugsnagRemoteConfig.BugsnagEnabledBreadcrumbTypes),
            ReleaseStage = isProduction ? "production" : "development",
            ReportUncaughtExceptionsAsHandled = BugsnagRemoteConfig.BugsnagUncaughtExceptionsHandled,
            BreadcrumbLogLevel = BugsnagRemoteConfig.BugsnagBreadcrumbLogLevel,
            ScriptingBackend = ScriptingBackend,
            ScriptingRuntime = RuntimeInformation.FrameworkDescription,
            ApiCompatibility = AppContext.TargetFrameworkName ?? ""
        });
        // Set only after Start has returned, and before SetCustomData below, which would otherwise
        // drop the SDK version.
        initialized = true;
        Bugsnag.AddOnSend(BeforeNotify);
        SetCustomData("app", "sdkVersion", CorePackage.Version);
    }

    public void Log(string message, string breadcrumb)
    {
        // The breadcrumb text is only its name; the message travels in the metadata under
        // "message", where BeforeNotify looks for it. Rename both together.
        if (initialized)
            Bugsnag.LeaveBreadcrumb(breadcrumb, BreadcrumbType.Log, new() { ["message"] = message });
    }

    public void SetUserId(string? userId)
    {
        if (initialized)
            Bugsnag.SetUserId(userId);
    }

    /// <summary>
    /// Kept as "deviceToken" in the "user" metadata section, so like other custom data it is
    /// dropped before Init has succeeded.
    /// </summary>
    public void SetUlmoraToken(string token) => SetCustomData("user", "deviceToken", token);

    public void SetCustomData(string category, string attributeName, string attributeValue)
    {
        if (!initialized)
            return;

        var section = Bugsnag.GetMetadata(category);
        // A section of another type is logged as an error and then replaced: the cast below gives
        // null, so the new dictionary starts empty and holds just this attribute.
        if (section is not (null or Dictionary<string, string>))
            Debug.LogError($"Metadata for {category} was initialized with a wrong Type. It is expected to use `Dictionary<string, string>`");
        // A new one: another thread may be reading the old one for a report.
        Bugsnag.SetMetadata(category, new Dictionary<string, string>(section as Dictionary<string, string> ?? []) { [attributeName] = attributeValue });
    }

    public void SetUserName(string? name)
    {
        if (initialized)
            Bugsnag.SetUserName(name);
    }

    public void SetEmail(string? email)
    {
        if (initialized)
            Bugsnag.SetUserEmail(email);
    }

    public void ReportException(Exception exception, string? context, Dictionary<string, object>? metadata)
    {
        if (!initialized)
            return;

        // With nothing to add, the exception goes out without a callback. An empty but non-null
        // metadata dictionary still takes the longer way.
        if (string.IsNullOrEmpty(context) && metadata == null)
        {
            Bugsnag.Notify(exception);
            return;
        }

        Bugsnag.Notify(exception, report =>
        {
            // Runs for this one report. Context is set even when null or empty, and a metadata
            // entry replaces a section of the same name.
            report.Context = context;
            foreach (var (section, value) in metadata ?? [])
                report.Metadata[section] = value;
        });
    }

    public void ReportError(string condition, string stackTrace, string type)
    {
    }

    public void OnApplicationFocus(bool hasFocus)
    {
        if (initialized)
            Bugsnag.IsInFocus = hasFocus;
    }

    public void OnApplicationPause(bool paused) => OnApplicationFocus(!paused);

    /// <summary>Null when nothing is left out.</summary>
    internal static IReadOnlyList<BreadcrumbType>? GetEnabledBreadcrumbTypes(int mask)
    {
        var all = Enum.GetValues<BreadcrumbType>();
        // The enum's number is the bit's position, and the shift binds tighter than the &. A mask
        // of 5 (binary 101) keeps the types numbered 0 and 2. A mask of 0 gives an empty list,
        // which means none, unlike null, which means all.
        var enabled = all.Where(type => (mask & 1 << (int)type) != 0).ToList();
        return enabled.Count == all.Length ? null : enabled;
    }

    void BeforeNotify(BugsnagReport report)
    {
        // A missing or empty id leaves the report's own user id untouched.
        if (_userIdProvider?.UserId is { Length: > 0 } userId)
            report.UserId = userId;
        // Only the newest breadcrumb is looked at. After Log("Level 3 loaded", ...) the report
        // carries "Level 3 loaded" as last_breadcrumb_name; if a breadcrumb without a message came
        // later, the entry is not set.
        if (Bugsnag.GetBreadcrumbs() is [.., var last] && last.Metadata.TryGetValue("message", out var message) && !string.IsNullOrEmpty(message))
            report.Metadata["last_breadcrumb_name"] = message;
    }
}
