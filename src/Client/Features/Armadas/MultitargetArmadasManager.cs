using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.MuiltitargetArmadas;

/// <summary>Three hostiles around a structure that belong together. Each needs an armada of its own, and all attack at once.</summary>
public class MultitargetArmadasManager
{
    public const int MtaGroupDefaultSize = 3;

    public static MultitargetArmadasManager Instance { get; } = new();

    public bool IsMtaGroupFullySpawned(long mtaId) => In(mtaId).Count() == MtaGroupDefaultSize;

    public bool IsMtaGroupAtFullHealth(long mtaId) => In(mtaId).Any() && !In(mtaId).Any(IsDamaged);

    /// <summary>The armada against any target of the group.</summary>
    public ArmadaAttack? GetArmadaAttackForGroup(long mtaId) =>
        In(mtaId).Select(static fleet => ArmadaManager.Instance.GetArmadaTargetingFleet(fleet.ID)).FirstOrDefault(static armada => armada != null);

    public bool IsArmadaAboutToStart(BattleTargetData battleTargetData) => IsArmadaAboutToStart(GetArmadaAttackForGroup(battleTargetData.MtaId));

    public bool IsArmadaAboutToStart(ArmadaAttack? armadaAttack) => ArmadaManager.Instance.IsArmadaInImmunityPhase(armadaAttack);

    /// <summary>Counts the group from the left to the right.</summary>
    /// <returns>The group in that order.</returns>
    public List<FleetDeployedData> SortGroupAndSetIdentifiers(long mtaId)
    {
        var nodes = In(mtaId).OrderBy(static fleet => fleet.SystemPosition.X).ThenByDescending(static fleet => fleet.SystemPosition.Z).ToList();
        for (var i = 0; i < nodes.Count; i++)
            nodes[i].UpdateMtaNodeIdentifier(i, MtaGroupDefaultSize);
        return nodes;
    }

    static bool IsDamaged(FleetDeployedData fleet) => fleet.GetStat(StatType.CurrentHullHP).NormalizedValue < 1 || fleet.GetStat(StatType.CurrentShieldHP).NormalizedValue < 1;

    static IEnumerable<FleetDeployedData> In(long group) => DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).Where(fleet => fleet.MtaId == group);
}
