/*
 * Reads one requirement of a lane from the galaxy's requirement arrays through an index, which
 * GalaxyNodeConnection.GetRequirements counts up from the lane's offset. Type tells whether
 * SourceId is a mission or a resource, and whether there is a Cost.
 */
using System;
using System.Runtime.CompilerServices;

namespace Vantro.OrvexServer.Models;

/// <summary>What a lane asks of a player: a mission that is done, or a toll. All requirements are equal.</summary>
public struct GalaxyNodeUnlockRequirement(int index) : IEquatable<GalaxyNodeUnlockRequirement>
{
    /// <summary>
    /// A default value points at entry 0, which belongs to some lane. GetRequirements fills the
    /// rest of its array with defaults, so read only as many as it returns.
    /// </summary>
    readonly int _index = index;
    /// <summary>
    /// Made on the first call of Cost and kept in that copy of the struct only.
    /// </summary>
    Resource? _cost;

    public static int SizeOf { get; } = Unsafe.SizeOf<GalaxyNodeUnlockRequirement>();

    /// <summary>
    /// The same for each requirement; equality and hash both rest on it, so a hash set holds one at
    /// most.
    /// </summary>
    public readonly long Id => -1;

    /// <summary>The mission or the resource.</summary>
    public readonly long SourceId => GalaxyNode.Galaxy.UnlockReqSources[_index];
    public readonly GraphNodeConnectionRequirementType Type => GalaxyNode.Galaxy.UnlockReqTypes[_index];

    /// <summary>Null but for a toll.</summary>
    public Resource? Cost => Type == GraphNodeConnectionRequirementType.Resource
        ? _cost ??= new Resource { ResourceId = SourceId, Value = GalaxyNode.Galaxy.UnlockReqQuantities[_index] }
        : null;

    public static bool operator ==(GalaxyNodeUnlockRequirement a, GalaxyNodeUnlockRequirement b) => a.Equals(b);
    public static bool operator !=(GalaxyNodeUnlockRequirement a, GalaxyNodeUnlockRequirement b) => !a.Equals(b);

    public readonly bool Equals(GalaxyNodeUnlockRequirement other) => Id == other.Id;
    public override readonly bool Equals(object? obj) => obj is GalaxyNodeUnlockRequirement other && Equals(other);
    public override readonly int GetHashCode() => Id.GetHashCode();

    public override readonly string ToString() => $"[GalaxyNodeUnlockRequirement] Index {_index} SizeOf {SizeOf} Id {Id} SourceId {SourceId} Type {Type}";
}
