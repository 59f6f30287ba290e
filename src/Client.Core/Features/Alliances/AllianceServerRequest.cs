using System.Collections.Generic;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Models;

/// <summary>The body of most requests about alliances. Each fills in what it needs; the server gets all keys every time.</summary>
[DataContract]
public struct AllianceServerRequest
{
    [DataMember(Name = "user_id")] public string? UserId;
    [DataMember(Name = "user_current_rank")] public long UserCurrentRank;
    [DataMember(Name = "language")] public string? Language;
    [DataMember(Name = "alliance_name")] public string? AllianceName;
    [DataMember(Name = "alliance_id")] public long AllianceId;
    [DataMember(Name = "alliance_ids")] public List<long>? AllianceIds;
    [DataMember(Name = "users_to_invite")] public List<string>? AllianceInvites;
    [DataMember(Name = "alliance_params")] public Dictionary<string, object>? AllianceParams;
    [DataMember(Name = "job_id")] public string? JobId;
    [DataMember(Name = "job_ids")] public List<string>? JobIDs;

    /// <summary>Takes what the player has decided about the alliance.</summary>
    public void SetParams(AllianceProfile profile)
    {
        AllianceParams ??= [];
        AllianceParams["name"] = profile.Name;
        AllianceParams["slogan"] = PlainText.Written(profile.Slogan);
        AllianceParams["public"] = profile.Public;
        AllianceParams["announcement"] = PlainText.Written(profile.Announcement);
        AllianceParams["tag"] = profile.Tag;
        AllianceParams["emblem"] = profile.Emblem;
    }
}
