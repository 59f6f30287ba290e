/*
 * Reads one system's data out of the parallel arrays of a shared galaxy, with an index as its only
 * state. Position, level and lanes come from the static Galaxy; visits, missions, armadas and the
 * like are asked of the static services. UpdateGalaxy and SetupRequiredDataServices therefore have
 * to be called before those properties are read. The lanes that leave a system lie side by side in
 * the lane arrays, and the connection methods walk that stretch from ConnectionsOffset. Equality
 * and hashes go by system ID, not by index.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using Google.Protobuf.Collections;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A solar system on the galaxy map: its place in the arrays of <see cref="Galaxy"/>, and nothing else, so that thousands can be
/// handed about. <c>default</c> is the first system; none is <see cref="InvalidNode"/>.
/// </summary>
public readonly struct GalaxyNode(int index) : IVisibleLocationData, IObjectViewerInfo, IEquatable<GalaxyNode>
{
    /// <summary>
    /// A place in the current arrays, not an ID. It means something only together with the galaxy
    /// it was made for.
    /// </summary>
    readonly int _index = index;

    /// <summary>
    /// Its ID is -1, and it can be compared and hashed. The properties that read the arrays need an
    /// index from 0 on, so test for it before asking for more.
    /// </summary>
    public static GalaxyNode InvalidNode { get; } = new(-1);

    /// <summary>Null until the map has come.</summary>
    [AllowNull]
    public static OptimisedGalaxy Galaxy { get; private set; } = null;

    [AllowNull]
    public static GameWorldService GameWorldService { get; private set; } = null;

    [AllowNull]
    public static StarbaseService StarbaseService { get; private set; } = null;

    [AllowNull]
    public static WaveDefenseService WaveDefenseService { get; private set; } = null;

    public static int SizeOf { get; } = Unsafe.SizeOf<GalaxyNode>();

    /// <summary>Who of the alliance is where has changed.</summary>
    public static HubEvent GalaxyNodeChangedEvent;

    public int Index => _index;
    /// <summary>
    /// The negative index is caught before Galaxy is touched, so an invalid node has an ID even
    /// while there is no map.
    /// </summary>
    public long ID => _index < 0 ? -1 : Galaxy.NodeIds[_index];
    /// <summary>
    /// The map lies flat: the stored Y becomes Z, and the height is 0.
    /// </summary>
    public Vector3 GalaxyPosition => new(Galaxy.XCoords[_index], 0, Galaxy.YCoords[_index]);
    public Vector3 SystemPosition => Vector3.Zero;
    public NodeAddress Address => GameWorldService.GetAddress(ID);
    public bool Static => true;
    public GalaxyNodePriority Priority => (GalaxyNodePriority)Galaxy.Priorities[_index];
    public long Level => Galaxy.Levels[_index];
    public long FactionAlignmentID => Galaxy.Factions[_index];
    public long FactionInfluence => Galaxy.FactionInfluences[_index];
    public long? TranslationId => Galaxy.TransIds[_index];
    public long ArtAssetId => Galaxy.AssetIds[_index];
    public int ConnectionCount => Galaxy.ConnectionsCount[_index];

    /// <summary>
    /// Addresses hold system IDs, so this compares IDs, while most questions to GameWorldService
    /// below pass the index.
    /// </summary>
    public bool Home => StarbaseService.GetStarbaseAddress().System == ID;

    /// <summary>Whether the station that the player's alliance shares lies there.</summary>
    public bool HasCommonStation => GameWorldService.CommonStationSystem == ID;
    public bool Visited => GameWorldService.IsSystemVisited(_index);
    public bool IsViewable => GameWorldService.IsNodeViewable(_index);
    public bool HasAllianceMembers => GameWorldService.HasSystemAllianceMembers(_index);
    public bool HasActiveMissions => GameWorldService.HasSystemActiveMissions(_index);
    public bool HasActiveInProgressChallengeMission => GameWorldService.HasSystemActiveInProgressChallengeMission(_index);
    public bool HasHostilesEventHighlight => GameWorldService.HasHostilesHighlight(_index);
    /// <summary>
    /// Gives only Hostiles or Unknown.
    /// </summary>
    public EventHighlights.EventHighlightType EventHighlightType => HasHostilesEventHighlight ? EventHighlights.EventHighlightType.Hostiles : EventHighlights.EventHighlightType.Unknown;
    public bool HasActiveArmadas => GameWorldService.HasSystemActiveArmada(_index);
    public ArmadaAttack? MostSignificantArmada => GameWorldService.GetMostSignificantArmadaInSystem(_index);

    /// <summary>The one that concerns the player most; null when none does.</summary>
    public ArmadaAttack? RelevantArmada => MostSignificantArmada is { RelationType: not (ArmadaRelationType.Neutral or ArmadaRelationType.Unknown) } armada ? armada : null;

    /// <summary>
    /// Needs both the system's own mark and the feature switched on. A system beyond the end of the
    /// hazard array counts as harmless.
    /// </summary>
    public bool IsHazardous => ValueOr(Galaxy.HazardsEnabled, false) && !GameWorldService.IsHazardsFeatureDisabled();
    public long HazardId => ValueOr(Galaxy.HazardId, -1);
    public int HazardLevel => ValueOr(Galaxy.HazardsLevel, -1);
    public bool IsDeepSpace => ValueOr(Galaxy.IsDeepSpace, false);
    public bool IsWaveDefense => ValueOr(Galaxy.IsWaveDefense, false);
    public WaveDefenseData? WaveDefenseData => WaveDefenseService.TryGetWaveDefenseData(ID, out var data) ? data : null;

    /// <summary>
    /// True for a minor system with nothing in it that concerns the player. The walk over the lanes
    /// stands last, so it runs only when the tests before it have passed.
    /// </summary>
    public bool MinorData => Priority == GalaxyNodePriority.Minor && !Home && !HasCommonStation && !HasAllianceMembers && !HasActiveMissions && !HasHostilesEventHighlight
                             && !HasActiveArmadas && !IsConnectedToSuperHighway();

    /// <summary>
    /// Compares by ID, so two nodes with negative indexes are equal, too.
    /// </summary>
    public static bool operator ==(GalaxyNode a, GalaxyNode b) => a.ID == b.ID;
    public static bool operator !=(GalaxyNode a, GalaxyNode b) => a.ID != b.ID;

    public static void SetupRequiredDataServices(GameWorldService? gameWorldService, StarbaseService? starbaseService, WaveDefenseService? waveDefenseService) =>
        (GameWorldService, StarbaseService, WaveDefenseService) = (gameWorldService, starbaseService, waveDefenseService);

    /// <summary>
    /// Leaves Galaxy as it is; that is cleared by passing null to UpdateGalaxy.
    /// </summary>
    public static void ClearRequiredDataServices() => SetupRequiredDataServices(null, null, null);

    /// <summary>
    /// Nodes made earlier keep their index and read the new arrays from now on, so their ID and
    /// hash can change. Look them up again by ID, and don't carry hash sets of nodes across this
    /// call.
    /// </summary>
    public static void UpdateGalaxy(OptimisedGalaxy? galaxy) => Galaxy = galaxy;

    /// <summary>
    /// Carries no node, so listeners have to ask again for what they show.
    /// </summary>
    public static void TriggerGalaxyNodeChangedEvent() => GalaxyNodeChangedEvent.Raise();

    public Vector3 GetRelativePosition(NodeDepth depth) => depth == NodeDepth.Galaxy ? GalaxyPosition : Vector3.Zero;

    /// <summary>Fills the caller's array from its start.</summary>
    /// <param name="connections">At least <see cref="OptimisedGalaxy.MaxConnectionCount"/> long.</param>
    /// <returns>How many there are, or -1 for an array that is missing or too short.</returns>
    public int GetConnections(ref GalaxyNodeConnection[] connections)
    {
        // Asks for room for the galaxy's largest count, not just this system's, so one array can
        // serve for node after node.
        if (connections == null || connections.Length < Galaxy.MaxConnectionCount)
            return -1;

        // With an offset of 12 and 3 lanes the array gets lanes 12, 13 and 14. Entries after the
        // count keep what an earlier call left there, so read no further than the returned number.
        var (first, count) = (Galaxy.ConnectionsOffset[_index], ConnectionCount);
        for (var i = 0; i < count; i++)
            connections[i] = new GalaxyNodeConnection(first + i);
        return count;
    }

    /// <summary>0 when no lane leads there.</summary>
    public long GetDistanceToConnection(long nextNodeSystemID) => FindConnection(nextNodeSystemID) is { } lane ? lane.Distance : 0;

    /// <summary>True also when no lane leads there.</summary>
    public bool IsConnectionToNodeLocked(long nextNodeSystemID) => FindConnection(nextNodeSystemID) is not { Unlocked: true };

    public bool ConnectionToNodeHasToll(long nextNodeSystemID, [NotNullWhen(true)] out Resource? cost)
    {
        // FindConnection makes a new lane value each time, so the cost is a fresh Resource that
        // the caller may change. GalaxyPathFinder.FindTolls relies on this when it adds tolls
        // together.
        cost = FindConnection(nextNodeSystemID)?.TollCost;
        return cost != null;
    }

    public bool IsConnectedToSuperHighway()
    {
        // For a player who can't see super highways no system counts as connected to one, which
        // also lets MinorData stay true.
        if (!GameWorldService.PlayerCanSeeSuperHighways)
            return false;

        var (first, count) = (Galaxy.ConnectionsOffset[_index], ConnectionCount);
        for (var i = first; i < first + count; i++)
        {
            if (Galaxy.IsSuperHighway(i))
                return true;
        }

        return false;
    }

    public bool Equals(GalaxyNode other) => this == other;
    public bool Equals(ILocationData? other) => other != null && ID == other.ID;
    public override bool Equals(object? obj) => obj is GalaxyNode other && this == other;
    /// <summary>
    /// Has to follow the ID as equality does, or equal nodes could land in different buckets.
    /// </summary>
    public override int GetHashCode() => ID.GetHashCode();

    public override string ToString() =>
        $"[GalaxyNode] Index {_index} SizeOf {SizeOf} ID {ID} GalaxyPosition {GalaxyPosition} Level {Level} Priority {Priority} TranslationId {TranslationId}\n";

    /// <summary>
    /// Looks only at lanes that leave this system, so it finds direct neighbours and gives the
    /// first match. Null means no such lane, which the callers above turn into distance 0, locked
    /// or no toll.
    /// </summary>
    GalaxyNodeConnection? FindConnection(long destinationId)
    {
        var (first, count) = (Galaxy.ConnectionsOffset[_index], ConnectionCount);
        for (var i = first; i < first + count; i++)
        {
            if (Galaxy.DestIds[i] == destinationId)
                return new GalaxyNodeConnection(i);
        }

        return null;
    }

    // These arrays may end before the others, or be missing.
    T ValueOr<T>(RepeatedField<T> values, T otherwise) => _index < values.Count ? values[_index] : otherwise;
}
