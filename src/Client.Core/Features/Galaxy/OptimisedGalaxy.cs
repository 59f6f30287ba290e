using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// The map of the galaxy: systems, lanes and what lanes ask for, each kind in arrays of its own. <see cref="GalaxyNode"/> and
/// <see cref="GalaxyNodeConnection"/> read the one that is installed, and so do the walks and the search here.
/// </summary>
public partial class OptimisedGalaxy : ICompositedData<long>
{
    GalaxyNodeConnection[] _connectionsArr;
    HashSet<int> _superHighways;
    List<List<long>> _contentIdentifiers;

    public int NodesCount { get; private set; }

    /// <summary>A lane counts twice, once in each direction.</summary>
    public int TotalConnections { get; private set; }
    public int MaxConnectionCount { get; private set; }
    public int MaxRequirementCount { get; private set; }
    public IReadOnlyDictionary<long, int> NodeIdToIndex { get; private set; }

    /// <summary>The missions that open lanes.</summary>
    public IReadOnlySet<long> UnlockMissionIds { get; private set; }

    public IList<string> LocalizationCategories { get; } = ["entity"];
    public List<List<long>> ContentIdentifiers => _contentIdentifiers ??= [[.. TransIds]];

    /// <summary>Once after reading, before anybody looks at the map. Fails for a map whose arrays don't fit together.</summary>
    public void PrecalculateGalaxyData()
    {
        CheckLengths();
        NodesCount = NodeIds.Count;
        TotalConnections = ConnectionsCount.Sum();
        MaxConnectionCount = ConnectionsCount.DefaultIfEmpty().Max();
        MaxRequirementCount = UnlockReqCount.DefaultIfEmpty().Max();

        var indices = new Dictionary<long, int>(NodesCount);
        for (var i = 0; i < NodesCount; i++)
        {
            if (!indices.TryAdd(NodeIds[i], i))
                Debug.LogErrorFormat("OptimisedGalaxy: system {0} stands twice in the galaxy", NodeIds[i]);
        }

        NodeIdToIndex = indices;

        _superHighways = [.. SuperHighwaysIndices];
        if (UnlockReqTypes.Count != UnlockReqSources.Count)
            Debug.LogErrorFormat("OptimisedGalaxy: unlock types count of {0} does not match unlock sources count of {1}", UnlockReqTypes.Count, UnlockReqSources.Count);
        UnlockMissionIds = UnlockReqTypes.Zip(UnlockReqSources)
            .Where(static requirement => requirement.First == GraphNodeConnectionRequirementType.Mission)
            .Select(static requirement => requirement.Second)
            .ToHashSet();
    }

    internal bool IsSuperHighway(int connection) => _superHighways.Contains(connection);

    /// <summary>Every lane once, whichever direction comes first.</summary>
    public void GetUniqueConnections(ref List<GalaxyNodeConnection> connections) =>
        CollectUnique(ref connections, static _ => true);

    public void GetUniqueLockedOrOneWayConnections(ref List<GalaxyNodeConnection> connections) =>
        CollectUnique(ref connections, static connection => !connection.Unlocked || connection.OneWay);

    /// <summary>The lanes that a mission locks or that take a toll.</summary>
    public void GetUniqueConnectionsWithRequirements(ref List<GalaxyNodeConnection> connections) =>
        CollectUnique(ref connections, static connection => connection.ShouldShowPathIcon);

    /// <summary>How many lanes it takes from one star to each other that can be reached.</summary>
    public Dictionary<long, int> CountLanesFrom(long star)
    {
        var lanes = new Dictionary<long, int> { [star] = 0 };
        var next = new Queue<long>([star]);
        while (next.TryDequeue(out var from))
        {
            if (!NodeIdToIndex.TryGetValue(from, out var index))
                continue;
            for (var i = ConnectionsOffset[index]; i < ConnectionsOffset[index] + ConnectionsCount[index]; i++)
                if (!IsSuperHighway(i) && lanes.TryAdd(DestIds[i], lanes[from] + 1))
                    next.Enqueue(DestIds[i]);
        }

        return lanes;
    }

    public GalaxyNode GetGalaxyNodeWithId(long nodeId) => NodeIdToIndex.TryGetValue(nodeId, out var index)
        ? GetGalaxyNodeWithIndex(index)
        : throw new KeyNotFoundException($"A GalaxyNode with ID {nodeId} does not exist");

    /// <param name="galaxyNode">The invalid node for an unknown id.</param>
    public bool TryGetGalaxyNodeWithId(long nodeId, out GalaxyNode galaxyNode)
    {
        var isKnown = NodeIdToIndex.TryGetValue(nodeId, out var index);
        galaxyNode = isKnown ? GetGalaxyNodeWithIndex(index) : GalaxyNode.InvalidNode;
        return isKnown;
    }

    public GalaxyNode GetGalaxyNodeWithIndex(int index) => index >= 0 && index < NodesCount
        ? new GalaxyNode(index)
        : throw new ArgumentOutOfRangeException(null, $"Invalid index {index}. {NodesCount} GalaxyNodes available");

    public bool TryGetGalaxyNodeLevelWithId(long nodeId, out int level)
    {
        var isKnown = NodeIdToIndex.TryGetValue(nodeId, out var index) && index < Levels.Count;
        level = isKnown ? Levels[index] : 0;
        return isKnown;
    }

    /// <summary>Looks for a system of a mission's level, or one below, by the number of lanes to it. The start itself may be it.</summary>
    /// <param name="except">A system that won't do.</param>
    /// <param name="maxWarpDistance">The longest jump of the ship that is to fly there.</param>
    public bool TryFindNearestNodeOfLevel(long startNodeId, int missionLevel, out long foundGalaxyNodeId, long except = -1, float maxWarpDistance = float.MaxValue) =>
        TryFindNearestNode(startNodeId, index => index < Levels.Count && (Levels[index] == missionLevel || Levels[index] + 1 == missionLevel) && NodeIds[index] != except,
            maxWarpDistance, out foundGalaxyNodeId);

    /// <summary>Looks for a system that belongs to a faction.</summary>
    /// <inheritdoc cref="TryFindNearestNodeOfLevel"/>
    public bool TryFindNearestNodeOfFaction(long startNodeId, long factionId, out long foundGalaxyNodeId, long except = -1, float maxWarpDistance = float.MaxValue) =>
        TryFindNearestNode(startNodeId, index => Factions[index] == factionId && NodeIds[index] != except, maxWarpDistance, out foundGalaxyNodeId);

    /// <summary>What the ship can reach comes first, without the fast lanes, which newcomers don't see. Only where nothing is found so will any lane do.</summary>
    bool TryFindNearestNode(long startNodeId, Predicate<int> isWanted, float maxWarpDistance, out long foundGalaxyNodeId) =>
        TryFindNearestNode(startNodeId, isWanted, lane => !IsSuperHighway(lane) && Distances[lane] <= maxWarpDistance && new GalaxyNodeConnection(lane).Unlocked, out foundGalaxyNodeId)
        || TryFindNearestNode(startNodeId, isWanted, static _ => true, out foundGalaxyNodeId);

    bool TryFindNearestNode(long startNodeId, Predicate<int> isWanted, Predicate<int> isOpen, out long foundGalaxyNodeId)
    {
        foundGalaxyNodeId = -1;
        if (!NodeIdToIndex.TryGetValue(startNodeId, out var start))
            return false;

        var seen = new BitArray(NodesCount) { [start] = true };
        var queue = new Queue<int>([start]);
        while (queue.TryDequeue(out var index))
        {
            if (isWanted(index))
            {
                foundGalaxyNodeId = NodeIds[index];
                return true;
            }

            // A system without a level leads nowhere, but for the start.
            if (index >= Levels.Count && index != start)
                continue;

            for (var i = ConnectionsOffset[index]; i < ConnectionsOffset[index] + ConnectionsCount[index]; i++)
            {
                if (!NodeIdToIndex.TryGetValue(DestIds[i], out var next) || seen[next] || !isOpen(i))
                    continue;
                seen[next] = true;
                queue.Enqueue(next);
            }
        }

        return false;
    }

    void CollectUnique(ref List<GalaxyNodeConnection> connections, Predicate<GalaxyNodeConnection> isWanted)
    {
        connections ??= new List<GalaxyNodeConnection>(TotalConnections);
        connections.Clear();
        connections.EnsureCapacity(TotalConnections);
        _connectionsArr ??= new GalaxyNodeConnection[MaxConnectionCount];

        var seen = new HashSet<(long, long)>(TotalConnections);
        for (var i = 0; i < NodesCount; i++)
        {
            var count = new GalaxyNode(i).GetConnections(ref _connectionsArr);
            for (var k = 0; k < count; k++)
            {
                var connection = _connectionsArr[k];
                var (source, destination) = (connection.SourceNodeId, connection.DestinationNodeId);
                if (isWanted(connection) && seen.Add(source < destination ? (source, destination) : (destination, source)))
                    connections.Add(connection);
            }
        }
    }

    void CheckLengths()
    {
        var nodes = NodeIds.Count;
        Check(nodes, XCoords.Count, YCoords.Count, Priorities.Count, Factions.Count, FactionInfluences.Count, TransIds.Count, AssetIds.Count,
            ConnectionsOffset.Count, ConnectionsCount.Count);

        var connections = Enumerable.Range(0, nodes).Select(i => ConnectionsOffset[i] + ConnectionsCount[i]).DefaultIfEmpty().Max();
        Check(connections, SourceIds.Count, DestIds.Count, Distances.Count, UnlockOffset.Count, UnlockReqCount.Count);

        static void Check(int needed, params ReadOnlySpan<int> counts)
        {
            foreach (var count in counts)
            {
                if (count < needed)
                    throw new InvalidDataException($"OptimisedGalaxy: an array has {count} of {needed} entries");
            }
        }
    }
}
