using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using Newtonsoft.Json.Serialization;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Client.Tests.Json;

/// <summary>The words that servers look for in the bodies of our requests, in their order.</summary>
public sealed class RequestBodyTests
{
    /// <summary>Also of requests that nothing sends yet: who writes one finds its words here.</summary>
    private const string Bodies = """
        AbandonTerritoryRequest: territory_id alliance_id
        ActivateConsumableInSlotRequest: consumable_id slot_id
        ActivateConsumableRequest: consumable_id
        AllianceAccountProperties: level system planet
        AllianceBankResourceRequest: user_id
        AllianceChestRequest: inventory_id chest_ids
        AllianceMemeberStarbaseRequest:
        AllianceSearchQuery: tag name
        AllianceServerRequest: user_id user_current_rank language alliance_name alliance_id alliance_ids users_to_invite alliance_params job_id job_ids
        AllianceStarbaseModuleUpgradeRequest: module_id level starbase_entity_ref
        AllianceStarbaseRelocationRequest: node_id starbase_entity_ref client_warp_path
        AllianceTerritorySlotsRequest: alliance_id
        ArmadaGuaranteedSlotRequest: armada_attack_id fleet_id user_id system_id
        ArmadaSpeedUpRequest: armada_attack_id system_id
        AwayTeamsAssignOfficersRequest: id officer_ids
        AwayTeamsCollectRequest: id
        BuildFleetRequest: hull_id instant
        CanJoinTakeoverRequest: territory_id alliance_id user_id
        CancelWarpChargeRequest: fleet_id system_id
        ChangeDiplomacyRequest: user_id target_alliance_id status
        ChestRequest: chest_ref_ids
        ClaimChallengeMilestoneRewardRequest: user_id slot_id reward_index
        ClearEntitySlotsRequest: slot_id target
        CosmeticApplyRequest: cosmetic_id target_id
        CosmeticEquipRequest: item_ref_id
        CosmeticRemoveRequest: cosmetic_slot target_id
        CosmeticUnequipRequest: cosmetic_type
        CourseRequest: fleet_id target_node target_x target_y target_action client_warp_path client_warp_cost is_instant_warp
        CourseRequestNode: target_action_id fleet_id target_node target_x target_y target_action client_warp_path client_warp_cost is_instant_warp
        CourseRequestStation: target_action_id fleet_id target_node target_x target_y target_action client_warp_path client_warp_cost is_instant_warp
        CreateArmadaRequest: target_user_id target_fleet_id target_type system_id force_create target_entity_ref
        CreateOrJoinPartyRequest: system_id fleet_id
        DeployementRequest: fleet_id
        DeploymentLayoutRequest: fleet_id ship_layout
        EmergencyStopRequest: fleet_id
        FleetIdRequest: fleet_id
        FleetOfficerAssignmentRequest: officer_ids fleet_id
        ForbiddenTechSlotRequest: ship_id forbidden_tech_id slot_id
        ForbiddenTechSwapRequest: slot_a_id slot_b_id
        ForbiddenTechUnslotRequest: slot_id
        ForbiddenTechUpgradeRequest: user_id forbidden_tech_id
        GetAllianceStarbaseInfoRequest: starbase_entity_ref
        GetEntitySlotTypeRequest: slot_type entities
        GetEntitySlotsRequest: entities
        GetWaveDefenseChallengeRequest: system_id
        HailingFrequencySendRequest: hf_id target_id
        HarvestRequest: module_id harvest_entity_ref
        JobRequest: job_id expected_cost time_reduction target_entity_ref
        JoinChannelRequest: channels
        JoinTakeoverRequest: territory_id alliance_id user_id
        JounalIdRequest: journal_id
        LeavePartyRequest: system_id fleet_id
        MinigameStageCompleteRequest: type event score ref_id
        MissionDataRequest: mission_ids
        MissionFleetRequest: mission_id fleet_id
        MissionIdRequest: mission_id
        MissionObjectiveRequest: mission_id completion_option
        MissionSystemNodeRequest: system_id node_id
        MissionSystemRequest: system_id
        ModifyFleetRequest: fleet_id ship_layout
        MultipleBundlePurchaseForm: master_session_id bundle_ids quantities
        OfficerIdRequest: officer_id
        OfficerRequest: officer_id officer_ids fleet_id
        OwnedShipRequest: ship_id user_id
        PlatformUserProfileRequest: accounts
        QuickMultiScanRequestLongIds: target_ids fleet_id user_id target_type
        QuickMultiScanRequestStringIds: target_ids fleet_id user_id target_type
        RTCSubscriptionRequest: channels
        RecallRequest: fleet_id client_warp_path client_warp_cost is_instant_warp
        ResourceRequest: resource_dicts
        SaveOfficerPresetRequest: name officer_ids order slot_id
        ScanStarbaseRequest: fleet_id target_user_id target_entity_ref
        ScrapShipRequest: ship_id user_id
        SendMessageRequest: chn txt cno
        ShipComponentSpecifyUpgradeRequest: ship_id slot_index upgrade_to_component_id
        ShipIdRequest: ship_id
        ShipRequest: ship_id instant
        SlotCommanderRequest: officer_id slot_id
        SolarSystemRequest: system_id
        StarbaseRelocationRequest: node_id
        StartChallengeRequest: user_id slot_id
        StartWaveDefenseRequest: system_id
        SystemRequest: system_id
        TerritoryActivateServiceRequest: territory_id service_id user_id
        TerritoryActiveServicesRequest: user_id
        TerritoryOwnerRequest: territory_id
        TerritoryServiceSlotsRequest: territory_id
        TerritoryTakeoverRequest: territory_id
        TowRequest: towing_fleet_id towed_fleet_id client_tow_path client_tow_cost
        UnlockForbiddenTechSlotRequest: ship_id user_id
        UnpackResourceBatchRequest: resource_dict
        UseAbilityRequest: entity_ref ability_id client_ability_cost target_params
        UseFleetSkillRequest: skill_id client_skill_cost target_params entity_id entity_type
        UsePeaceShieldRequest: resource_id target_type shield_duration
        UserProfileRequest: user_ids
        WeaponAnalyticsFormedData: weapon_id damage perfect_hits good_hits bad_hits missed_hits
        """;

    [Fact]
    public void EveryRequestSaysWhatServersUnderstand()
    {
        var bodies = Bodies.Split('\n').Select(static line => line.Split(':')).ToDictionary(static words => words[0], static words => words[1].Trim());
        var faults = new List<string>();
        foreach (var record in typeof(DeploymentService).Assembly.GetTypes().Where(static type => type.IsDefined(typeof(DataContractAttribute), false)))
        {
            var says = string.Join(' ', ((JsonObjectContract)JsonParse.Serializer.ContractResolver.ResolveContract(record)).Properties.Select(static member => member.PropertyName));
            var wanted = bodies.GetValueOrDefault(record.Name);
            if (wanted == null ? record.Name.EndsWith("Request", StringComparison.Ordinal) : says != wanted)
            {
                faults.Add($"{record.Name} says \"{says}\", not \"{wanted ?? "what is in the list"}\"");
            }
        }

        Assert.Empty(faults);
    }
}
