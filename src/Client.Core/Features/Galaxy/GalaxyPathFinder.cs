using System;
using System.Collections;
using System.Collections.Generic;
using Resource = Vantro.OrvexServer.Models.Resource;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Finds the way of a fleet between the stars. It looks for one that the fleet can fly, and if there is none for the best that it
/// can't, so that the player sees what is in the way. One search runs at a time.
/// </summary>
public static class GalaxyPathFinder
{
    const float LockedCost = float.MaxValue;

    /// <summary>Any way is better than none, and none is better than the one that was found.</summary>
    const float None = float.NaN, Found = float.NegativeInfinity;

    static readonly HashSet<int> _superHighways = new();

    static readonly PriorityQueue<GalaxyPath, long> _pathQueues = new();

    static GalaxyNodeConnection[] _connectionSupportCache = [];

    /// <summary>The best way so far to each star: a dearer one needn't wait in the queue.</summary>
    static float[] _offers = [];
    static bool _currentlyPlanningPath;

    /// <summary>Run it to its end, then read the result. An unknown start or destination leaves that as it was.</summary>
    /// <param name="maxWarpDistance">The longest jump of the fleet.</param>
    public static IEnumerator FindPath(OptimisedGalaxy? galaxy, NodeAddress startAddress, NodeAddress destinationAddress, float maxWarpDistance,
        bool excludeSuperHighways, PathFinderResultData result)
    {
        if (result == null)
            throw new ArgumentException("PathFinderResultData result cannot be NULL");
        if (startAddress.NodeDepth == NodeDepth.SolarSystem && destinationAddress.InSameSystem(startAddress))
        {
            result.Nodes = [startAddress.System];
            result.Result = PathFindResult.Ok;
            yield break;
        }

        while (_currentlyPlanningPath)
            yield return null;
        if (galaxy == null || !galaxy.TryGetGalaxyNodeWithId(startAddress.System, out var start) || !galaxy.TryGetGalaxyNodeWithId(destinationAddress.System, out var destination))
            yield break;

        // Also runs when the caller stops the search.
        _currentlyPlanningPath = true;
        try
        {
            long began = Clock.Source.GetTimestamp();
            yield return null;
            FindShortestPath(galaxy, start, destination, maxWarpDistance, true, excludeSuperHighways, result);
            if (!result.Valid || result.Result == PathFindResult.InvalidData)
            {
                yield return null;
                FindShortestPath(galaxy, start, destination, maxWarpDistance, false, excludeSuperHighways, result);
            }

            result.MillisecondsToCalculate = (long)Clock.Source.GetElapsedTime(began).TotalMilliseconds;
        }
        finally
        {
            _currentlyPlanningPath = false;
        }
    }

    /// <summary>What all lanes of a way cost together, one entry a resource. Null for a free way.</summary>
    public static List<Resource>? FindTolls(OptimisedGalaxy? galaxy, IList<long> systems)
    {
        List<Resource>? tolls = null;
        for (int i = 1; i < systems.Count; i++)
        {
            if (galaxy?.TryGetGalaxyNodeWithId(systems[i - 1], out var from) != true || !from.ConnectionToNodeHasToll(systems[i], out var toll))
                continue;
            tolls ??= [];
            if (tolls.Find(other => other.ResourceId == toll.ResourceId) is { } same)
                same.Value += toll.Value;
            else
                tolls.Add(toll);
        }

        return tolls;
    }

    static void FindShortestPath(OptimisedGalaxy galaxy, GalaxyNode start, GalaxyNode destination, float maxWarpDistance, bool excludeInvalidPaths,
        bool excludeSuperHighways, PathFinderResultData result)
    {
        if (Search(galaxy, start, destination, maxWarpDistance, excludeInvalidPaths, excludeSuperHighways) is not { } path)
        {
            result.Result = PathFindResult.InvalidData;
            return;
        }

        var nodes = new long[path.PreviousStepsCount];
        int i = nodes.Length;
        foreach (var node in path)
            nodes[--i] = node.ID;
        result.Nodes = nodes;
        result.Result = PathFindResult.Ok;
        result.AccessibleToNodeId = nodes[^1];
        result.TollCosts = FindTolls(galaxy, nodes);
        result.HasToll = result.TollCosts != null;
        Check(galaxy, nodes, maxWarpDistance, result);
    }

    static GalaxyPath? Search(OptimisedGalaxy galaxy, GalaxyNode start, GalaxyNode destination, float maxWarpDistance, bool excludeInvalidPaths,
        bool excludeSuperHighways)
    {
        if (_connectionSupportCache.Length < galaxy.MaxConnectionCount)
            _connectionSupportCache = new GalaxyNodeConnection[galaxy.MaxConnectionCount];
        if (excludeSuperHighways)
            _superHighways.UnionWith(galaxy.SuperHighwaysIndices);
        if (_offers.Length < galaxy.NodesCount)
            _offers = new float[galaxy.NodesCount];
        Array.Fill(_offers, None);
        try
        {
            int age = 0;
            _pathQueues.Enqueue(new GalaxyPath(start), Rank(0, age++));
            while (_pathQueues.TryDequeue(out var path, out _))
            {
                var node = path.LastStep;
                if (node.Index == destination.Index)
                    return path;
                if (_offers[node.Index] == Found)
                    continue;
                _offers[node.Index] = Found;

                int count = node.GetConnections(ref _connectionSupportCache);
                for (int i = 0; i < count; i++)
                {
                    var connection = _connectionSupportCache[i];
                    if (_superHighways.Contains((int)connection.ID) || !galaxy.TryGetGalaxyNodeWithId(connection.DestinationNodeId, out var next) || _offers[next.Index] == Found)
                        continue;
                    bool isUnlocked = connection.Unlocked;
                    float cost = isUnlocked ? connection.Distance : LockedCost;
                    if (excludeInvalidPaths && (!isUnlocked || cost > maxWarpDistance))
                        continue;
                    // The last step counts twice, which favours ways that end in a short one.
                    float offer = path.TotalCost + cost + cost;
                    if (offer >= _offers[next.Index])
                        continue;
                    _offers[next.Index] = offer;
                    _pathQueues.Enqueue(path.AddStep(next, cost), Rank(offer, age++));
                }
            }

            return null;
        }
        finally
        {
            _pathQueues.Clear();
            _superHighways.Clear();
        }
    }

    /// <summary>Of two equally good ways the older one comes first. No cost is negative, so they sort as their bits do.</summary>
    static long Rank(float cost, int age) => (long)BitConverter.SingleToInt32Bits(cost) << 32 | (uint)age;

    /// <summary>Notes the last thing that is in the way.</summary>
    static void Check(OptimisedGalaxy galaxy, long[] nodes, float maxWarpDistance, PathFinderResultData result)
    {
        for (int i = 0; i < nodes.Length - 1; i++)
        {
            if (!galaxy.TryGetGalaxyNodeWithId(nodes[i], out var from))
                continue;
            long to = nodes[i + 1];
            if (from.GetDistanceToConnection(to) > maxWarpDistance)
                Block(PathFindResult.OutOfRange);
            if (from.IsConnectionToNodeLocked(to) || from.IsWaveDefense)
                Block(PathFindResult.Inaccessible);

            void Block(PathFindResult reason)
            {
                result.Result = reason;
                result.AccessibleToNodeId = to;
            }
        }
    }
}
