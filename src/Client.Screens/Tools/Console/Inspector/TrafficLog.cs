using System;
using System.Collections.Generic;

namespace Vantro.Client.TrafficInspector;

/// <summary>The latest replies of both servers, the newest one last. Nothing is kept unless developers may look at it.</summary>
public static class TrafficLog
{
    const int Most = 200;

    static readonly List<LogEntry> Kept = [];

    public static IReadOnlyList<LogEntry> Entries => Kept;

    public static event Action? Changed;

    [BeforeFirstScene(0)]
    internal static void Offer() => DeveloperTools.ReadsReplies = Analyse;

    /// <summary>Serves a connection that is about to be made. Null when nobody may look at it.</summary>
    public static IRequestAnalyser? Analyse(DataOriginType origin) => DeveloperTools.AreOn ? new HttpResponseAnalyser(origin) { OnLogEntryCreated = Keep } : null;

    static void Keep(LogEntry entry)
    {
        if (Kept.Count == Most)
            Kept.RemoveAt(0);
        Kept.Add(entry);
        Changed?.Raise();
    }
}
