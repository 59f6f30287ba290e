using System.Collections.Generic;
using System.Threading;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// What a search for a way has found. The search fills it on a worker while screens read it, so each value is locked by itself:
/// two reads may see two moments. The tolls can only be read when the search is over.
/// </summary>
public class PathFinderResultData
{
    readonly Lock _lockObject = new();
    PathFindResult _result;
    long _accessibleToNodeId;
    long _millisecondsToCalculate;
    long[]? _nodes;

    public PathFindResult Result { get => Read(ref _result); set => Write(ref _result, value); }

    /// <summary>How far the fleet gets.</summary>
    public long AccessibleToNodeId { get => Read(ref _accessibleToNodeId); set => Write(ref _accessibleToNodeId, value); }
    public long MillisecondsToCalculate { get => Read(ref _millisecondsToCalculate); set => Write(ref _millisecondsToCalculate, value); }

    /// <summary>The systems from the start to the target.</summary>
    public long[]? Nodes { get => Read(ref _nodes); set => Write(ref _nodes, value); }

    /// <summary>There is a way, though the fleet may not be able to take it.</summary>
    public bool Valid => Nodes is { Length: > 0 };

    public bool HasToll { get; set; }

    /// <summary>What the way costs, an entry for each resource.</summary>
    public List<Resource>? TollCosts { get; set; }

    public override string ToString() =>
        $"[PathFinderResultData: Result={Result}, AccessibleToNodeId={AccessibleToNodeId}, MillisecondsToCalculate={MillisecondsToCalculate}, Nodes={Nodes}, Valid={Valid}]";

    T Read<T>(ref T field)
    {
        lock (_lockObject)
            return field;
    }

    void Write<T>(ref T field, T value)
    {
        lock (_lockObject)
            field = value;
    }
}
