using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What a scan says to the server. The base's members come last.</summary>
public partial class ScanningService
{
    [DataContract]
    public class QuickMultiScanRequestBase
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "user_id")] public string? UserId;
        [DataMember(Name = "target_type")] public QuickScanTargetType TargetType;
    }

    [DataContract]
    public class QuickMultiScanRequestLongIds : QuickMultiScanRequestBase
    {
        [DataMember(Name = "target_ids")] public long[]? TargetIds;
    }

    [DataContract]
    public class QuickMultiScanRequestStringIds : QuickMultiScanRequestBase
    {
        [DataMember(Name = "target_ids")] public string[]? TargetIds;
    }

    [DataContract]
    public struct ScanStarbaseRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "target_user_id")] public string? TargetUserId;
        [DataMember(Name = "target_entity_ref")] public EntityReferenceLong EntityRef;
    }
}
