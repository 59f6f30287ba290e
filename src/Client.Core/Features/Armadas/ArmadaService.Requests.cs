using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player does with armadas. To join one, a fleet is sent there.</summary>
public partial class ArmadaService
{
    const string AllianceEntityType = "Alliance";

    [DataContract]
    public struct CreateArmadaRequest
    {
        [DataMember(Name = "target_user_id")] public string? TargetUserId;
        [DataMember(Name = "target_fleet_id")] public long TargetFleetId;
        [DataMember(Name = "target_type")] public ArmadaTargetType TargetType;
        [DataMember(Name = "system_id")] public long SystemId;
        [DataMember(Name = "force_create")] public bool ForceCreate;
        [DataMember(Name = "target_entity_ref")] public EntityReferenceLong? TargetEntityRef;
    }

    [DataContract]
    public struct ArmadaSpeedUpRequest
    {
        [DataMember(Name = "armada_attack_id")] public long ArmadaAttackId;
        [DataMember(Name = "system_id")] public long SystemId;
    }

    [DataContract]
    public struct ArmadaGuaranteedSlotRequest
    {
        [DataMember(Name = "armada_attack_id")] public long ArmadaAttackId;
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "user_id")] public string UserId;
        [DataMember(Name = "system_id")] public long SystemId;
    }

    /// <param name="forceCreate">Also when the armada would cost the player's protection.</param>
    public void CreateArmadaAgainstStation(string targetUserId, long systemId, CallbackContainer<ArmadaAttack>? callbacks, bool forceCreate) => Create(new CreateArmadaRequest
    {
        TargetUserId = targetUserId, TargetType = ArmadaTargetType.Station, SystemId = systemId, ForceCreate = forceCreate
    }, callbacks);

    /// <inheritdoc cref="CreateArmadaAgainstStation"/>
    public void CreateArmadaAgainstFleet(string targetUid, long targetFleetId, long systemId, CallbackContainer<ArmadaAttack>? callbacks, bool forceCreate) => Create(new CreateArmadaRequest
    {
        TargetUserId = targetUid, TargetFleetId = targetFleetId, TargetType = ArmadaTargetType.Fleet, SystemId = systemId, ForceCreate = forceCreate
    }, callbacks);

    /// <inheritdoc cref="CreateArmadaAgainstStation"/>
    public void CreateArmadaAgainstASB(long allianceId, long systemId, CallbackContainer<ArmadaAttack>? callbacks, bool forceCreate) => Create(new CreateArmadaRequest
    {
        TargetFleetId = allianceId, TargetType = ArmadaTargetType.AllianceStation, SystemId = systemId, ForceCreate = forceCreate,
        TargetEntityRef = new EntityReferenceLong { EntityId = allianceId, EntityType = AllianceEntityType }
    }, callbacks);

    /// <summary>Has an armada attack shortly after. Only its leader can ask for that, and pays for it.</summary>
    public void RequestArmadaSpeedUp(ArmadaAttack armada, CallbackContainer<ArmadaAttack?>? callbacks) => Dispatch(Dispatcher.PostToGame(GameServerEndpoints.SPEED_UP_ARMADA_ATTACK, SyncLevel.Regular,
        new ArmadaSpeedUpRequest { ArmadaAttackId = armada.Id, SystemId = armada.NodeAddress.System }), callbacks, () => GetArmada(armada.Id));

    /// <summary>Answers how many there are.</summary>
    public void RequestAllianceAttackingArmadas(CallbackContainer<int>? callbacks) =>
        Query(Dispatcher.GetFromGame(GameServerEndpoints.GET_ALLIANCE_ARMADA_ATTACKS), callbacks, () => _armadas.All.Count(IsAllianceAttack));

    /// <inheritdoc cref="RequestAllianceAttackingArmadas"/>
    public void RequestAllianceDefendingArmadas(CallbackContainer<int>? callbacks) =>
        Query(Dispatcher.GetFromGame(GameServerEndpoints.GET_ARMADA_INCOMING_THREATS), callbacks, () => _armadas.All.Count(static armada => ArmadaDataContainer.IsThreat(armada.RelationType)));

    /// <summary>The fleet will fight even when stronger ones would take its place. Answers the armada's id.</summary>
    public void AddGuaranteedSlotForArmada(ArmadaAttack armada, long selectedFleetId, CallbackContainer<long>? callbacks) =>
        SetSlot(GameServerEndpoints.SET_ARMADA_GUARANTEED_SLOT, armada, selectedFleetId, callbacks);

    /// <inheritdoc cref="AddGuaranteedSlotForArmada"/>
    public void RemoveGuaranteedSlotForArmada(ArmadaAttack armada, long selectedFleetId, CallbackContainer<long>? callbacks) =>
        SetSlot(GameServerEndpoints.UNSET_ARMADA_GUARANTEED_SLOT, armada, selectedFleetId, callbacks);

    /// <summary>Finds out about armadas elsewhere how many commanders have joined, and what their targets are.</summary>
    /// <param name="fleetIds">Their fleets and targets.</param>
    public void QuickScanArmadaFleets(long selectedPlayerFleetId, List<ArmadaAttack> armadas, List<long> fleetIds, CallbackContainer<List<ArmadaAttack>>? callbacks) =>
        ScanningService?.ScanFleetsElsewhere(selectedPlayerFleetId, [.. fleetIds], new CallbackContainer<Dictionary<long, QuickScanFleetResult>>(scans =>
        {
            foreach (var armada in armadas.Where(static armada => armada.TargetLocationData == null))
            {
                if (armada.TargetUserProfile is { } target && scans.GetValueOrDefault(armada.Target.FleetId)?.RefId is { } refs)
                    (target.IdRefs, target.LocaId) = (refs, refs.LocaId);
                armada.CurrentEligibleFleetsEstimatedCount = armada.MemberFleetIds.Select(id => scans.GetValueOrDefault(id)?.TargetUserId).OfType<string>().Distinct().Count();
            }

            callbacks?.OnSuccess?.Invoke(armadas);
        }, callbacks?.OnError));

    void SetSlot(string path, ArmadaAttack armada, long fleetId, CallbackContainer<long>? callbacks) => Dispatch(Dispatcher.PostToGame(path, SyncLevel.None,
        new ArmadaGuaranteedSlotRequest { ArmadaAttackId = armada.Id, FleetId = fleetId, UserId = armada.OwnerId, SystemId = armada.NodeAddress.System }), callbacks, () => armada.Id);

    void Create(CreateArmadaRequest body, CallbackContainer<ArmadaAttack>? callbacks)
    {
        _created = null;
        var request = Dispatcher.PostToGame(GameServerEndpoints.CREATE_ARMADA_ATTACK, SyncLevel.Regular, body);
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            if (!succeeded)
                callbacks?.OnError?.Invoke(Errors.FetchError(request.Uid));
            else if (_created is not { } armada)
                callbacks?.OnError?.Invoke(new GSError(0, "Failed to get created Armada data.", "armada", GameServerEndpoints.CREATE_ARMADA_ATTACK, GSError.ErrorType.CLIENT, request.Uid, 0));
            else
            {
                // The screens that show its target offer no second one.
                if (ScanningService?.TargetDataCache is { IsValid: true } target && Targeting(target).Contains(armada))
                {
                    target.HasActiveArmada = true;
                    target.TriggerUpdated();
                }

                callbacks?.OnSuccess?.Invoke(armada);
            }
        }, null, callbacks?.CallbackErrorHandling ?? CallbackErrorHandling.HandleError);
    }
}
