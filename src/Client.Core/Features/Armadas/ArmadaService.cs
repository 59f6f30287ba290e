#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class ArmadaService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public int GetPlayerAttackArmadaCount() => 0;
    [NotBuilt] public int GetAllianceAttackingArmadaInSystem(long systemId) => 0;
    [NotBuilt] public int GetAllianceDefendingArmadaInSystem(long systemId) => 0;
    [NotBuilt] public int GetSoloArmadasInSystem(long systemId) => 0;
    [NotBuilt] public long GetMostSignificantArmadaInSystem(long systemId) => -1;
    [NotBuilt] public ArmadaAttack GetArmada(long id) => null;

    [NotBuilt] public void CreateArmadaAgainstStation(string targetUserId, long systemId, CallbackContainer<ArmadaAttack> callbacks, bool forceCreate) { }
    [NotBuilt] public void CreateArmadaAgainstFleet(string targetUid, long targetFleetId, long systemId, CallbackContainer<ArmadaAttack> callbacks, bool forceCreate) { }
    [NotBuilt] public void CreateArmadaAgainstASB(long allianceId, long targetFleetId, long systemId, CallbackContainer<ArmadaAttack> callbacks, bool forceCreate) { }
    [NotBuilt] public void RequestArmadaSpeedUp(ArmadaAttack armada, CallbackContainer<ArmadaAttack> callbacks) { }
    [NotBuilt] public void RequestAllianceAttackingArmadas(CallbackContainer<int> callbacks) { }
    [NotBuilt] public void RequestAllianceDefendingArmadas(CallbackContainer<int> callbacks) { }
    [NotBuilt] public void GetSystemArmadas(List<ArmadaAttack> outputList) { }
    [NotBuilt] public void GetAllianceAttackingArmadas(List<ArmadaAttack> outputList) { }
    [NotBuilt] public void GetAllianceDefendingArmadas(List<ArmadaAttack> outputList) { }
    [NotBuilt] public ArmadaAttack GetPlayerArmada() => null;
    [NotBuilt] public ArmadaAttack GetArmadaFromEligibleFleet(FleetDeployedData fleet) => null;
    [NotBuilt] public ArmadaAttack GetFirstArmadaTargetingFleet(long fleetId) => null;
    [NotBuilt] public void ClearAllianceArmadaNewFlag(long armadaId) { }
    [NotBuilt] public bool IsBattleTargetAtArmadaLimit(BattleTargetData target) => false;
    [NotBuilt] public bool IsBattleTargetTargetedByAlliedArmada(BattleTargetData target) => false;
    [NotBuilt] public bool IsBattleTargetSoloArmadaTargetedByAlliedArmada(BattleTargetData target) => false;
}
