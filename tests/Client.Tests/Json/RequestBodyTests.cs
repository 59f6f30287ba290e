/*
 * Guards the JSON property names of request bodies by comparing them, as Newtonsoft's contracts
 * list them, with a list kept in this source. The first test reads the two lists, looks the types
 * up by name in the assembly of DeploymentService and reports those whose words or order differ.
 * The second needs no list: it searches the request types for public fields without a
 * serialization attribute. Neither test creates or sends a request; both work on type metadata
 * alone.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Client.Tests.Json;

/// <summary>The words that servers look for in the bodies of our requests, in their order. A new request needs no line here.</summary>
public sealed class RequestBodyTests
{
    /// <summary>
    /// One type per line: its simple name, a colon, then the property names separated by single
    /// spaces. The names must match the C# types letter for letter, odd spellings included, because
    /// they are the lookup keys. Blank lines or lines without a colon would make Read fail. Nothing
    /// may be sorted within a line, since the order is compared too.
    /// </summary>
    private const string Bodies = """
        AbandonTerritoryRequest: territory_id alliance_id
        ActivateConsumableInSlotRequest: consumable_id slot_id
        ActivateConsumableRequest: consumable_id
        AllianceBankResourceRequest: user_id
        AllianceChestRequest: inventory_id chest_ids
        AllianceServerRequest: user_id user_current_rank language alliance_name alliance_id alliance_ids users_to_invite alliance_params job_id job_ids
        AllianceStarbaseModuleUpgradeRequest: module_id level starbase_entity_ref
        AllianceStarbaseRelocationRequest: node_id starbase_entity_ref client_warp_path
        AllianceTerritorySlotsRequest: alliance_id
        ArmadaGuaranteedSlotRequest: armada_attack_id fleet_id user_id system_id
        ArmadaSpeedUpRequest: armada_attack_id system_id
        AwayTeamsAssignOfficersRequest: id officer_ids
        AwayTeamsCollectRequest: id
        BuildFleetRequest: hull_id instant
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
        SendMessageRequest: chn txt cno
        ShipComponentSpecifyUpgradeRequest: ship_id slot_index upgrade_to_component_id
        ShipIdRequest: ship_id
        ShipRequest: ship_id instant
        SlotCommanderRequest: officer_id slot_id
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
        UnpackResourceBatchRequest: resource_dict
        UseAbilityRequest: entity_ref ability_id client_ability_cost target_params
        UseFleetSkillRequest: skill_id client_skill_cost target_params entity_id entity_type
        UsePeaceShieldRequest: resource_id target_type shield_duration
        UserProfileRequest: user_ids
        """;

    /// <summary>Nothing sends these yet: whoever writes one finds its words here.</summary>
    private const string Unsent = """
        AllianceAccountProperties: level system planet
        AllianceMemeberStarbaseRequest:
        AllianceSearchQuery: tag name
        CanJoinTakeoverRequest: territory_id alliance_id user_id
        MissionDataRequest: mission_ids
        MissionFleetRequest: mission_id fleet_id
        MissionIdRequest: mission_id
        MissionObjectiveRequest: mission_id completion_option
        MissionSystemNodeRequest: system_id node_id
        MissionSystemRequest: system_id
        ScrapShipRequest: ship_id user_id
        SolarSystemRequest: system_id
        UnlockForbiddenTechSlotRequest: ship_id user_id
        WeaponAnalyticsFormedData: weapon_id damage perfect_hits good_hits bad_hits missed_hits
        """;

    /// <summary>
    /// A type in Bodies must exist, while one in Unsent is checked only once somebody has written
    /// it.
    /// </summary>
    [Fact]
    public void ServersUnderstandWhatTheyUnderstoodBefore()
    {
        // A lookup and not a dictionary, because simple names may repeat: nested types in
        // different services can share one, and then every type of that name has to match the
        // line.
        var records = typeof(DeploymentService).Assembly.GetTypes().ToLookup(static type => type.Name);
        var faults = new List<string>();
        // Entries of Unsent are filtered by existence first, so the complaint about a missing type
        // below can only concern Bodies.
        foreach (var (name, words) in Read(Bodies).Concat(Read(Unsent).Where(body => records.Contains(body.Name))))
        {
            if (!records.Contains(name))
            {
                // No jump to the next entry is needed after this: a lookup returns an empty
                // sequence for an unknown name, so the statement below adds nothing.
                faults.Add($"{name} is gone. If it has another name now, or nothing sends it any more, say so in {List()}.");
            }

            // The comparison is of whole strings, so a renamed, missing, extra or moved word is a
            // fault. For BuildFleetRequest, "instant hull_id" would be reported although both
            // words are there. The message gives both versions and the path of the list, so that
            // whoever reads it can decide which side to change.
            faults.AddRange(records[name].Select(WordsOf).Where(says => says != words)
                .Select(says => $"{name} says \"{says}\", and servers look for \"{words}\". Give it these words back, or, if all servers know the others, write those in {List()}."));
        }

        // Asserted once at the end, so that a single run shows the faults of all types.
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Catches the field that was added to a request without an attribute. Newtonsoft writes only
    /// marked members of a DataContract type, so such a field would be dropped without an error.
    /// </summary>
    [Fact]
    public void WhatARequestHoldsReachesTheServer()
    {
        // A type counts as a request if its name ends in Request and it either carries
        // DataContract itself or is nested directly in a subclass of GSService. For a type that is
        // not nested, DeclaringType is null and the comparison with true gives false. GetFields
        // without flags returns public fields only, inherited ones included, so private state in a
        // request is not reported.
        var unsent = from request in typeof(DeploymentService).Assembly.GetTypes()
                     where request.Name.EndsWith("Request", StringComparison.Ordinal)
                         && (request.IsDefined(typeof(DataContractAttribute), false) || request.DeclaringType?.IsSubclassOf(typeof(GSService)) == true)
                     from field in request.GetFields()
                     where !field.IsDefined(typeof(DataMemberAttribute)) && !field.IsDefined(typeof(JsonPropertyAttribute))
                     select $"{request.FullName}.{field.Name} needs a [DataMember(Name = \"...\")]: no server would hear of it.";
        // The query is lazy and runs twice here, once for Any and once for the message; both runs
        // see the same metadata.
        Assert.True(!unsent.Any(), string.Join('\n', unsent));
    }

    /// <summary>
    /// Splits "RecallRequest: fleet_id client_warp_path" into the name and the words after the
    /// colon. Trim removes the space after the colon and also a carriage return, if the source was
    /// checked out with Windows line ends. A type without words, like
    /// AllianceMemeberStarbaseRequest, gives an empty string, which matches a contract without
    /// properties.
    /// </summary>
    private static IEnumerable<(string Name, string Words)> Read(string list) => list.Split('\n').Select(static line => line.Split(':')).Select(static parts => (parts[0], parts[1].Trim()));

    /// <summary>
    /// Asks the resolver of JsonParse's own serializer, so its naming and ordering rules are part
    /// of what is compared. The cast demands a type that is written as a JSON object; one that
    /// resolves to an array or dictionary contract would throw here.
    /// </summary>
    private static string WordsOf(Type record) =>
        string.Join(' ', ((JsonObjectContract)JsonParse.Serializer.ContractResolver.ResolveContract(record)).Properties.Select(static member => member.PropertyName));

    /// <summary>
    /// Called without an argument, it receives from the compiler the path of the calling source
    /// file, which is this one. The messages can therefore name the file to edit even after it has
    /// been moved.
    /// </summary>
    private static string List([CallerFilePath] string path = "") => path;
}
