using System;

namespace Vantro.Client.TrafficInspector;

/// <summary>Notes the replies of one server connection before the client reads them.</summary>
public class HttpResponseAnalyser(DataOriginType originType) : IRequestAnalyser
{
    static readonly Action<LogEntry> Nobody = static _ => { };

    /// <summary>Gets each new entry. Without it nothing is noted.</summary>
    public Action<LogEntry>? OnLogEntryCreated { get; set; } = Nobody;

    public void AnalyseHttpResponseAndRequest(HttpResponse response) => OnLogEntryCreated?.Invoke(new LogEntry(response, originType));
}
