using System.Collections.Generic;
using System.Linq;

namespace Halvane;

/// <summary>Events that travel together.</summary>
public class EventBatch
{
    public const int MaxEvents = 30;
    public const string EVENT_SOURCE_NAME = "client";

    /// <summary>The batch can't be sent without one.</summary>
    public string? DeviceToken;

    /// <summary>A new one for each start of the program.</summary>
    public string? Session;
    public int Sequence;
    public int BuildType;
    public List<Event> Events = new(MaxEvents);
    public string EventSource = EVENT_SOURCE_NAME;
    public Dictionary<string, string?> Context = new(2);

    public override string ToString() =>
        $"[EventBatch: DeviceToken={DeviceToken}, Session={Session}, Sequence={Sequence}, BuildType={BuildType}, Events.Count={Events.Count}, " +
        $"Context={string.Join(';', Context.Select(static entry => $"{entry.Key}={entry.Value}"))}]";
}
