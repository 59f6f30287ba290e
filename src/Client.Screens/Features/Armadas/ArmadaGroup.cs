/*
 * Reads its order, ids and target types from a setting once, when built, and decides which armadas
 * belong under the heading.
 */
using System;

namespace Vantro.Orvex.Armadas;

/// <summary>Puts armadas under one heading, by what they attack.</summary>
public class ArmadaGroup(ArmadaGroupSetting groupSetting) : IGroupingData
{
    public int SortingOrder { get; } = groupSetting.SortingOrder;
    public IdRefs IdRefs { get; } = new() { LocaId = groupSetting.LocaId, ArtId = groupSetting.ArtId };
    public ArmadaTargetType[] ArmadaTargetTypes { get; } = groupSetting.ArmadaTargetTypes;
    public object[]? LocaParams => null;

    /// <summary>
    /// An element of another type, or an armada without a target, belongs to no group.
    /// </summary>
    public bool ContainsElement(object? element) => element is ArmadaAttack { Target: { } target } && Array.IndexOf(ArmadaTargetTypes, target.Type) >= 0;
}
