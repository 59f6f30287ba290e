/*
 * The contract between ErrorReporterManager and the reporters it forwards to. The manager calls
 * Init when a reporter is added, then SetUserId if an id is known, and only afterwards the rest,
 * so implementations can do their setup in Init.
 */
using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Sends reports of errors somewhere.</summary>
public interface IErrorReporter
{
    void Init(IUserIdProvider userIdProvider);
    void Log(string message, string breadcrumb);
    void SetUserId(string? userId);
    void SetUlmoraToken(string token);
    void SetCustomData(string category, string attributeName, string attributeValue);
    void SetUserName(string? username);
    void SetEmail(string? email);
    void ReportException(Exception exception, string? context, Dictionary<string, object>? metadata);
    void ReportError(string condition, string stackTrace, string type);
    void OnApplicationFocus(bool hasFocus);
    void OnApplicationPause(bool paused);
}
