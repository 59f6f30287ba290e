#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Armadas;

/// <summary>The game's way to armadas. Each list that it hands out is used again for the next request of its kind.</summary>
[NotBuilt]
public class ArmadaManager
{
    public static ArmadaManager Instance { get; } = new();

    public List<ArmadaAttack> GetSystemArmadas() => [];
    public List<ArmadaAttack> GetAllianceAttackingArmadas() => [];
    public List<ArmadaAttack> GetAllianceDefendingArmadas() => [];
    public ArmadaAttack GetPlayerArmada() => null;
    public ArmadaAttack GetArmadaWithId(long armadaId) => null;
    public ArmadaAttack GetArmadaTargetingFleet(long fleetId) => null;
    public ArmadasConfig GetArmadasConfig() => null;
    public ArmadaRequirementState GetRequirementState(BattleTargetData battleTargetData) => ArmadaRequirementState.NoAlliance;
    public BattleTargetData GetBattleTargetDataForArmada(ArmadaAttack armadaAttack) => null;
    public bool HasGuaranteedSlots(ArmadaAttack armada) => false;
    public bool IsFleetBattlingInArmada(FleetDeployedData fleetDeployedData) => false;
    public bool IsWithinArmadaRadius(ILocationData entity, ArmadaAttack armada) => false;
    public bool IsArmadaInImmunityPhase(ArmadaAttack armada) => false;
    public bool IsTimeEnoughToReachArmada(double time, ArmadaAttack armada) => false;

    public void ClearAllianceArmadaNewFlag(long armadaId)
    {
    }

    public void RequestAllianceAttackingArmadas(CallbackContainer<int> callbacks)
    {
    }

    public void RequestAllianceDefendingArmadas(CallbackContainer<int> callbacks)
    {
    }

    public void QuickScanArmadaFleets(List<ArmadaAttack> armadas, List<long> fleetIds, CallbackContainer<List<ArmadaAttack>> callbacks)
    {
    }

    public void AddGuaranteedSlotForArmada(ArmadaAttack armadaAttack, long selectedFleetId, CallbackContainer<long> callbackContainer)
    {
    }

    public void RemoveGuaranteedSlotForArmada(ArmadaAttack armadaAttack, long selectedFleetId, CallbackContainer<long> callbackContainer)
    {
    }

    public void CreateArmada(BattleTargetData battleTargetData, CallbackContainer<ArmadaAttack> callbackContainer, bool forceCreate)
    {
    }

    public void InstantStartArmada(ArmadaAttack armadaAttack, ArmadaPveSpec pveSpec)
    {
    }

    public void GoToArmada(long armadaId)
    {
    }

    public void GoToArmada(ArmadaAttack armada)
    {
    }

    public void SendArmadaCreationMessageToAllianceChat(ArmadaAttack armada, int level, int rarity)
    {
    }
}
