using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>What <see cref="Bugsnag"/> reports, and how.</summary>
public record BugsnagConfiguration(string ApiKey)
{
    public bool AutoDetectErrors { get; init; }
    public bool AutoDetectAnrs { get; init; }
    public bool AutoTrackSessions { get; init; }

    /// <summary>An error that repeats itself within it is reported once.</summary>
    public TimeSpan UniqueLogsPeriod { get; init; }

    public LogKind NotifyLevel { get; init; }
    public int MaximumBreadcrumbs { get; init; }

    /// <summary>Null for all.</summary>
    public IReadOnlyList<BreadcrumbType>? EnabledBreadcrumbTypes { get; init; }

    public string ReleaseStage { get; init; } = "";
    public bool ReportUncaughtExceptionsAsHandled { get; init; }
    public LogKind BreadcrumbLogLevel { get; init; }
    public string ScriptingBackend { get; init; } = "";
    public string ScriptingRuntime { get; init; } = "";
    public string ApiCompatibility { get; init; } = "";
}
