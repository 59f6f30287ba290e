using System;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// One direction of a lane between two systems: its place in the arrays of the galaxy. A lane equals the way back, though the two
/// have different places and hashes, so hash sets hold both. <see cref="OptimisedGalaxy.GetUniqueConnections"/> gives each lane once.
/// </summary>
public struct GalaxyNodeConnection(int index) : IVisibleLocationData, IEquatable<GalaxyNodeConnection>
{
    static int[] _requirementIndicesArr = [];

    readonly int _index = index;

    // Made when first asked for, and only in the copy that was asked.
    Resource? _tollCost;

    static OptimisedGalaxy Galaxy => GalaxyNode.Galaxy;

    public readonly long ID => _index;
    public readonly long SourceNodeId => Galaxy.SourceIds[_index];
    public readonly long DestinationNodeId => Galaxy.DestIds[_index];
    public readonly GalaxyNode SourceNode => Galaxy.GetGalaxyNodeWithId(SourceNodeId);
    public readonly GalaxyNode DestinationNode => Galaxy.GetGalaxyNodeWithId(DestinationNodeId);
    public readonly long Distance => Galaxy.Distances[_index];
    public readonly int UnlockRequirementCount => Galaxy.UnlockReqCount[_index];

    /// <summary>The middle of the lane.</summary>
    public readonly Vector3 GalaxyPosition => (SourceNode.GalaxyPosition + DestinationNode.GalaxyPosition) * 0.5f;
    public readonly Vector3 SystemPosition => Vector3.Zero;
    public readonly NodeAddress Address => NodeAddress.GalaxyAddress;
    public readonly bool Static => false;
    public readonly bool MinorData => false;
    public readonly bool OneWay => false;

    /// <summary>Whether all missions that the lane asks for are done. A toll doesn't lock it.</summary>
    public readonly bool Unlocked
    {
        get
        {
            if (_requirementIndicesArr.Length < UnlockRequirementCount)
                _requirementIndicesArr = new int[Math.Max(Galaxy.MaxRequirementCount, UnlockRequirementCount)];

            var (first, missions) = (Galaxy.UnlockOffset[_index], 0);
            for (var i = first; i < first + UnlockRequirementCount; i++)
            {
                if (Galaxy.UnlockReqTypes[i] == GraphNodeConnectionRequirementType.Mission)
                    _requirementIndicesArr[missions++] = i;
            }

            return missions == 0 || GalaxyNode.GameWorldService.IsConnectionUnlocked(_requirementIndicesArr, missions);
        }
    }

    public readonly bool HasToll => FindToll() >= 0;

    /// <summary>Null for a free lane.</summary>
    public Resource? TollCost
    {
        get
        {
            if (_tollCost == null && FindToll() is >= 0 and var toll)
                _tollCost = new Resource { ResourceId = Galaxy.UnlockReqSources[toll], Value = Galaxy.UnlockReqQuantities[toll] };
            return _tollCost;
        }
    }

    public readonly bool ShouldShowPathIcon => !Unlocked || HasToll;

    public static bool operator ==(GalaxyNodeConnection a, GalaxyNodeConnection b) => a.Equals(b);
    public static bool operator !=(GalaxyNodeConnection a, GalaxyNodeConnection b) => !a.Equals(b);

    public readonly Vector3 GetRelativePosition(NodeDepth depth) => depth == NodeDepth.Galaxy ? GalaxyPosition : Vector3.Zero;

    /// <summary>Fills the caller's array and clears the rest of it.</summary>
    /// <param name="requirements">At least <see cref="OptimisedGalaxy.MaxRequirementCount"/> long.</param>
    /// <returns>How many there are, or -1 for an array that is missing or too short.</returns>
    public readonly int GetRequirements(ref GalaxyNodeUnlockRequirement[] requirements)
    {
        if (requirements == null || requirements.Length < Galaxy.MaxRequirementCount)
            return -1;

        for (var i = 0; i < requirements.Length; i++)
            requirements[i] = i < UnlockRequirementCount ? new GalaxyNodeUnlockRequirement(Galaxy.UnlockOffset[_index] + i) : default;
        return UnlockRequirementCount;
    }

    /// <summary>A number to sort by, the same for both directions. Lanes of neighbouring ids can share it.</summary>
    public readonly long GetUniqueCode()
    {
        var (low, high) = (Math.Min(SourceNodeId, DestinationNodeId), Math.Max(SourceNodeId, DestinationNodeId));
        return unchecked(31487 + 37 * low + high);
    }

    public readonly bool IsSuperHighway() => Galaxy.IsSuperHighway(_index);

    public readonly bool Equals(GalaxyNodeConnection other) =>
        _index == other._index
        || SourceNodeId == other.SourceNodeId && DestinationNodeId == other.DestinationNodeId
        || SourceNodeId == other.DestinationNodeId && DestinationNodeId == other.SourceNodeId;

    public readonly bool Equals(ILocationData? other) => other != null && ID == other.ID;
    public override readonly bool Equals(object? obj) => obj is GalaxyNodeConnection other && Equals(other);
    public override readonly int GetHashCode() => _index;

    public override readonly string ToString() =>
        $"[GalaxyNodeConnection] Index {_index} SourceNodeId {SourceNodeId} ConnectionUnlocked {Unlocked} DestinationNodeId {DestinationNodeId} Distance {Distance} UnlockRequirementCount {UnlockRequirementCount} ";

    readonly int FindToll()
    {
        var first = Galaxy.UnlockOffset[_index];
        for (var i = first; i < first + UnlockRequirementCount; i++)
        {
            if (Galaxy.UnlockReqTypes[i] == GraphNodeConnectionRequirementType.Resource)
                return i;
        }

        return -1;
    }
}
