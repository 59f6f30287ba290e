using System.Collections.Generic;

namespace Halvane;

/// <summary>Something that happened.</summary>
public class Event
{
    /// <summary>Milliseconds since 1970, UTC.</summary>
    public long Time;
    public int Priority;
    public int EventType;

    /// <summary>Null where <see cref="DupeIndex"/> names an event of the same batch to read it from.</summary>
    public string? Name;
    public int DupeIndex = -1;
    public Dictionary<string, object?> Parameters = [];

    /// <summary>Who played then; null before the first sign-in. A batch has one player, so it doesn't travel with each event.</summary>
    public string? UserId;
}
