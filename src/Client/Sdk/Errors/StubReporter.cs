/*
 * A reporter whose methods all do nothing. ErrorReporterManager adds it first, as the default, so
 * that a call finds a target even when no other reporter was added, and callers need no null
 * check. It keeps no state, so nothing is replayed to a later reporter.
 */
using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Stands in on devices that don't report.</summary>
public class StubReporter : IErrorReporter
{
    public void Init(IUserIdProvider userIdProvider)
    {
    }

    public void Log(string message, string breadcrumb)
    {
    }

    public void SetUserId(string? userId)
    {
    }

    public void SetUlmoraToken(string token)
    {
    }

    public void SetCustomData(string category, string attributeName, string attributeValue)
    {
    }

    public void SetUserName(string? username)
    {
    }

    public void SetEmail(string? email)
    {
    }

    public void ReportException(Exception exception, string? context, Dictionary<string, object>? metadata)
    {
    }

    public void ReportError(string condition, string stackTrace, string type)
    {
    }

    public void OnApplicationFocus(bool hasFocus)
    {
    }

    public void OnApplicationPause(bool paused)
    {
    }
}
