using System.Collections;

namespace Vantro.Orvex.Inbox;

/// <summary>How full a list is.</summary>
public class CapacityContext
{
    public required IList Contents { get; init; }
    public int Capacity { get; init; }
}
