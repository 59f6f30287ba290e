using System.Collections.Generic;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What orders to fleets say to the server. Costs go by the resource's id; the server works them out again.</summary>
public partial class DeploymentService
{
    [DataContract]
    public class CourseRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "target_node")] public long TargetNode;
        [DataMember(Name = "target_x")] public float? TargetX;
        [DataMember(Name = "target_y")] public float? TargetY;
        [DataMember(Name = "target_action")] public TargetAction TargetAction;
        [DataMember(Name = "client_warp_path")] public long[]? ClientWarpPath;
        [DataMember(Name = "client_warp_cost")] public Dictionary<string, long>? ClientWarpCost;
        [DataMember(Name = "is_instant_warp")] public bool IsInstantWarp;
    }

    [DataContract]
    public class CourseRequestNode : CourseRequest
    {
        [DataMember(Name = "target_action_id")] public long TargetActionId;
    }

    [DataContract]
    public class CourseRequestStation : CourseRequest
    {
        [DataMember(Name = "target_action_id")] public string? TargetActionId;
    }

    [DataContract]
    public struct RecallRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "client_warp_path")] public long[]? ClientWarpPath;
        [DataMember(Name = "client_warp_cost")] public Dictionary<string, long> ClientWarpCost;
        [DataMember(Name = "is_instant_warp")] public bool IsInstantWarp;
    }

    [DataContract]
    public struct TowRequest
    {
        [DataMember(Name = "towing_fleet_id")] public long TowingFleetId;
        [DataMember(Name = "towed_fleet_id")] public long TowedFleetId;
        [DataMember(Name = "client_tow_path")] public long[] ClientTowPath;
        [DataMember(Name = "client_tow_cost")] public Dictionary<string, long> ClientTowCost;
    }

    [DataContract]
    public struct EmergencyStopRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
    }

    [DataContract]
    public struct CancelWarpChargeRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "system_id")] public long SystemId;
    }

    [DataContract]
    public struct DeployementRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
    }

    [DataContract]
    public struct DeploymentLayoutRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "ship_layout")] public List<long> FleetLayout;
    }

    /// <summary>The request refers to the fleet.</summary>
    [DataContract]
    public class UseFleetSkillRequest : EntityReferenceString
    {
        [DataMember(Name = "skill_id")] public int SkillId;
        [DataMember(Name = "client_skill_cost")] public Dictionary<string, long>? ClientSkillCost;
        [DataMember(Name = "target_params")] public Dictionary<string, long>? TargetParams;
    }
}
