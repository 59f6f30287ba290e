/*
 * Stands in for the usual analytics during a developer's login: each event becomes one coloured
 * message in the given logger, with a line for each parameter. Name, token, referrer and campaign
 * still come from an OrvexAnalyticsAdapter, so whoever reads them gets the usual values.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine.Login.Developers;

/// <summary>Shows developers the events of their logins instead of sending them.</summary>
public class AnalyticsAdapter : IAnalyticsAdapter
{
    readonly OrvexAnalyticsAdapter _usual = new();

    public AnalyticsAdapter(ILoggerAdapter loggerAdapter) =>
        LoggerAdapter = loggerAdapter ?? throw new ArgumentNullException(nameof(loggerAdapter), "LoggerAdapter is not properly assigned");

    public ILoggerAdapter LoggerAdapter { get; }
    public bool AnalyticsEnabled { get; set; }
    public string Name => _usual.Name;
    public string Token => _usual.Token;
    public string Referrer => _usual.Referrer;
    public string Campaign => _usual.Campaign;

    /// <summary>
    /// Null parameters count as none, so only the heading is logged. An event "login" with step = 1
    /// gives the heading and one indented line "step : 1".
    /// </summary>
    public void PostEvent(string eventName, Dictionary<string, object?> parameters) => LoggerAdapter.Log(LogLevel.Info,
        $"<color=#808080>Analytics event received: <color=yellow>{eventName}</color></color>"
        + string.Concat((parameters ?? []).Select(static parameter => $"\n\t<color=purple>{parameter.Key}</color> <color=#808080>: {parameter.Value}</color>")));
}
