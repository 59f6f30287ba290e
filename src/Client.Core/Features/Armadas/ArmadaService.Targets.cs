using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexServer.Services;

/// <summary>What the map and the screens ask.</summary>
public partial class ArmadaService
{
    const int LeastRelevant = 999;

    ArmadasConfig? Config => SpecService?.GetArmadaConfig();

    public ArmadaAttack? GetArmada(long id) => _armadas.Find(id);

    /// <summary>The one that the player leads.</summary>
    public ArmadaAttack? GetPlayerArmada() => _armadas.Own.FirstOrDefault();

    public int GetPlayerAttackArmadaCount() => _armadas.Own.Count();

    /// <summary>The armadas of the system on view.</summary>
    public void GetSystemArmadas(List<ArmadaAttack> outputList) => Fill(outputList, _armadas.OnView);

    public void GetAllianceAttackingArmadas(List<ArmadaAttack> outputList) => Fill(outputList, _armadas.All.Where(IsAllianceAttack));

    public void GetAllianceDefendingArmadas(List<ArmadaAttack> outputList) => Fill(outputList, _armadas.All.Where(static armada => ArmadaDataContainer.IsThreat(armada.RelationType)));

    public int GetAllianceAttackingArmadaInSystem(long systemId) => In(systemId).Count(IsAllianceAttack);

    public int GetAllianceDefendingArmadaInSystem(long systemId) => In(systemId).Count(static armada => ArmadaDataContainer.IsThreat(armada.RelationType));

    public int GetSoloArmadasInSystem(long systemId) => In(systemId).Count(IsSolo);

    /// <summary>The one that stands for the system on the galaxy's map; -1 for none.</summary>
    public long GetMostSignificantArmadaInSystem(long systemId) => In(systemId).MinBy(Relevance)?.Id ?? -1;

    /// <summary>The one in which the fleet will fight, as things stand.</summary>
    public ArmadaAttack? GetArmadaFromEligibleFleet(FleetDeployedData? fleet) => fleet == null ? null : _armadas.All.FirstOrDefault(armada => armada.HasFleetAsEligible(fleet.ID));

    public ArmadaAttack? GetFirstArmadaTargetingFleet(long fleetId) => _armadas.All.FirstOrDefault(armada => armada.Target?.Type == ArmadaTargetType.Fleet && armada.Target.FleetId == fleetId);

    public void ClearAllianceArmadaNewFlag(long armadaId) => _armadas.ClearNewFlag(armadaId);

    /// <summary>Without a limit in the server's data nothing can be attacked.</summary>
    public bool IsBattleTargetAtArmadaLimit(BattleTargetData target)
    {
        var type = target.TargetStarbaseData != null ? ArmadaTargetType.Station : target.TargetAllianceStarbaseData != null ? ArmadaTargetType.AllianceStation : ArmadaTargetType.Fleet;
        if (type == ArmadaTargetType.Fleet && target.TargetFleetDeployedData == null)
            return false;
        var limit = target.TargetFleetDeployedData?.IsMtaNode == true ? 1 : SpecService?.GetArmadaLimitForTargetType(type) ?? 0;
        return Targeting(target).Count() >= limit;
    }

    public bool IsBattleTargetTargeted(BattleTargetData target) => Targeting(target).Any();

    public bool IsBattleTargetTargetedByAlliedArmada(BattleTargetData target) => Targeting(target).Any(static armada => ArmadaDataContainer.IsAllied(armada.RelationType));

    /// <summary>True when somebody else in the player's alliance has called one.</summary>
    public bool IsBattleTargetSoloArmadaTargetedByAlliedArmada(BattleTargetData target) =>
        Targeting(target).Any(static armada => armada.RelationType == ArmadaRelationType.OwnedByLocalPlayerAllianceSolo);

    public bool IsTargetAllianceStarbaseTargetedByAnotherAssault(BattleTargetData target) => target.TargetAllianceStarbaseData != null && Targeting(target).Any();

    static bool IsAllianceAttack(ArmadaAttack armada) => armada.RelationType is ArmadaRelationType.OwnedByLocalPlayer or ArmadaRelationType.OwnedByLocalPlayerAlliance;

    static bool IsSolo(ArmadaAttack armada) => armada.RelationType is ArmadaRelationType.OwnedByLocalPlayerSolo or ArmadaRelationType.OwnedByLocalPlayerAllianceSolo;

    static int Relevance(ArmadaAttack armada)
    {
        var isAssault = armada.Target?.Type == ArmadaTargetType.AllianceStation;
        return armada.RelationType switch
        {
            ArmadaRelationType.HostileToLocalPlayer or ArmadaRelationType.HostileToLocalPlayerAlliance => 0,
            ArmadaRelationType.OwnedByLocalPlayer => isAssault ? 1 : 2,
            ArmadaRelationType.OwnedByLocalPlayerSolo => 3,
            ArmadaRelationType.OwnedByLocalPlayerAlliance => isAssault ? 4 : 5,
            ArmadaRelationType.OwnedByLocalPlayerAllianceSolo => 6,
            _ => LeastRelevant
        };
    }

    static void Fill(List<ArmadaAttack> list, IEnumerable<ArmadaAttack> armadas)
    {
        list.Clear();
        list.AddRange(armadas);
    }

    IEnumerable<ArmadaAttack> In(long system) => _armadas.All.Where(armada => armada.NodeAddress?.System == system);

    IEnumerable<ArmadaAttack> Targeting(BattleTargetData target) => _armadas.All.Where(armada => armada.Target?.Type switch
    {
        ArmadaTargetType.Station => target.TargetStarbaseData is { } station && armada.Target.TargetRef?.EntityIdStr == station.PlayerId,
        ArmadaTargetType.Fleet => target.TargetFleetDeployedData is { } fleet && armada.Target.FleetId == fleet.ID,
        ArmadaTargetType.AllianceStation => target.TargetAllianceStarbaseData is { } station && armada.Target.TargetRef?.EntityId == station.AllianceProfile.Id,
        _ => false
    });

    /// <summary>Shortly before an armada strikes, nobody else may attack its target and its fleets.</summary>
    BattleTargetData.ArmadaImmunityState GetImmunity(BattleTargetData target)
    {
        if (Targeting(target).Any(IsImminent))
            return target.TargetStarbaseData != null ? BattleTargetData.ArmadaImmunityState.StationTarget
                : target.TargetAllianceStarbaseData != null ? BattleTargetData.ArmadaImmunityState.AllianceStationTarget : BattleTargetData.ArmadaImmunityState.HostileTarget;

        var isProtected = target.TargetFleetDeployedData is { } fleet && GetArmadaFromEligibleFleet(fleet) is { } armada && IsImminent(armada)
            && Vector3.Distance(fleet.SystemPosition, armada.SystemPosition) < Config?.ArmadaAttackRadiusSize;
        return isProtected ? BattleTargetData.ArmadaImmunityState.EligibleFleet : BattleTargetData.ArmadaImmunityState.None;
    }

    bool IsImminent(ArmadaAttack armada) => armada.TimerDataContext?.RemainingTime <= TimeSpan.FromSeconds(Config?.ArmadaAttackImmunityShieldTimer ?? 0);
}
