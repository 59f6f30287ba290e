/*
 * Keeps the error reporters by name and forwards each call to the chosen ones. The public methods
 * wrap their call in a lambda for Tell, which turns names into reporters through
 * ResolveReporterName. The constructor adds a stub as default, so there is a target before another
 * reporter is added. It also subscribes to changes of user id, user data and device token, and
 * passes them to whichever reporter is the default when they happen.
 */
using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>
/// The one way of all breadcrumbs and error reports. They go to the reporter that is named, or else to the default one, and to the
/// extra ones.
/// </summary>
public class ErrorReporterManager
{
    /// <summary>
    /// The breadcrumb name for each Log call; the message itself is passed beside it.
    /// </summary>
    const string BreadcrumbName = "Breadcrumb";

    /// <summary>
    /// Compares names without regard to case, so "Bugsnag" and "bugsnag" are the same reporter and
    /// the lowercased names returned by ResolveReporterName still find their entry.
    /// </summary>
    readonly Dictionary<string, IErrorReporter> errorReporters = new(StringComparer.OrdinalIgnoreCase);
    readonly UserIdProvider _userIdProvider = HalvaneServiceFactory.GetService<UserIdProvider>();
    string _defaultReporter = "";

    public ErrorReporterManager()
    {
        // Has to come before the subscriptions: from here on _defaultReporter names a registered
        // reporter, which Tell relies on for its lookup.
        AddErrorReporter("stub", new StubReporter(), true);
        // A lambda is needed because SetUserId has further optional parameters and doesn't fit the
        // event itself. Leaving them out sends the id to the default reporter.
        _userIdProvider.OnUserIdChanged += userId => SetUserId(userId);
        HalvaneServiceFactory.GetService<UserDataProvider>().OnUserDataChanged += user =>
        {
            SetUserName(user.Username);
            SetEmail(user.Email);
        };
        HalvaneServiceFactory.GetService<DeviceTokenProvider>().OnDeviceTokenChanged += token => SetDeviceToken(token);
    }

    public void AddErrorReporter(string errorReporterName, IErrorReporter errorReporterImpl, bool setAsDefault)
    {
        if (errorReporterName == null || errorReporterImpl == null)
        {
            ZRLogger.LogWarning("Invalid Report Network tried to be added to the Report Manager");
            return;
        }

        // A name must be new, whatever its case: Add throws an ArgumentException on a second one,
        // before the reporter's Init has run.
        errorReporters.Add(errorReporterName, errorReporterImpl);
        errorReporterImpl.Init(_userIdProvider);
        // The id may have been set before this reporter existed, and the change event won't repeat
        // it. It follows Init because a reporter may drop calls until then.
        if (!string.IsNullOrEmpty(_userIdProvider.UserId))
            errorReporterImpl.SetUserId(_userIdProvider.UserId);
        // Comes last, so that a reporter becomes the default only once it has been set up.
        if (setAsDefault)
            SetDefaultReporter(errorReporterName);
    }

    public void SetDefaultReporter(string errorReporterName)
    {
        // Null is logged, while an unknown name is ignored silently; in both cases the former
        // default stays.
        if (errorReporterName == null)
            ZRLogger.LogWarning("Called SetDefaultErrorReporter with null reporter name");
        else if (errorReporters.ContainsKey(errorReporterName))
            _defaultReporter = errorReporterName.ToLowerInvariant();
    }

    /// <summary>The default one for a name that nobody has.</summary>
    public string ResolveReporterName(string? reporterName) =>
        reporterName != null && errorReporters.ContainsKey(reporterName) ? reporterName.ToLowerInvariant() : _defaultReporter;

    /// <summary>
    /// The second argument is the main reporter, not an extra one: Log("x", "stub") reaches only
    /// the stub, while Log("x", null, "stub") reaches the default one and then the stub. The same
    /// holds for the other methods that end in these two parameters.
    /// </summary>
    public void Log(string message, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.Log(message, BreadcrumbName), errorReporter, extraReporters);

    public void SetCustomData(string category, string attributeName, string attributeValue, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.SetCustomData(category, attributeName, attributeValue), errorReporter, extraReporters);

    public void SetUserId(string? userId, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.SetUserId(userId), errorReporter, extraReporters);

    public void SetDeviceToken(string token, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.SetUlmoraToken(token), errorReporter, extraReporters);

    public void SetUserName(string? username, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.SetUserName(username), errorReporter, extraReporters);

    public void SetEmail(string? email, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.SetEmail(email), errorReporter, extraReporters);

    public void ReportException(
        Exception exception, string? context, Dictionary<string, object>? metadata, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.ReportException(exception, context, metadata), errorReporter, extraReporters);

    public void ReportError(string condition, string stackTrace, string type, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.ReportError(condition, stackTrace, type), errorReporter, extraReporters);

    public void OnApplicationFocus(bool hasFocus, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.OnApplicationFocus(hasFocus), errorReporter, extraReporters);

    public void OnApplicationPause(bool paused, string? errorReporter = null, params string[] extraReporters) =>
        Tell(reporter => reporter.OnApplicationPause(paused), errorReporter, extraReporters);

    void Tell(Action<IErrorReporter> call, string? errorReporter, string[] extraReporters)
    {
        // The main name comes first, then the extras in their order. Null and unknown names become
        // the default, so the lookup finds an entry. Names are not compared with each other: two
        // that resolve to the same reporter call it twice.
        foreach (var name in (string?[])[errorReporter, .. extraReporters])
            call(errorReporters[ResolveReporterName(name)]);
    }
}
