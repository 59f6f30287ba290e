using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>All that a reply says of alliances; null for what it leaves out.</summary>
/// <param name="Members">By their user ids, like contributions and activity.</param>
/// <param name="Activity">In seconds since 1970.</param>
/// <param name="Diplomacy">By the other alliance.</param>
/// <param name="Answered">Alliances whose public profile came, or that don't exist.</param>
public sealed record AllianceReply(
    Alliance? Alliance, Dictionary<string, AllianceMember>? Members, Dictionary<string, long>? Contributions, Dictionary<string, long>? Activity, Dictionary<long, int>? Diplomacy,
    AllianceRankChange? RankChange, HashSet<long> Answered)
{
    public static AllianceReply Take(GSModelRegistry models, HashSet<long> answered) => new(
        models.TakeVolatileModel<AllianceModel>()?.AllianceInfo, models.TakeVolatileModel<AllianceMembersModel>()?.Members, models.TakeVolatileModel<AllianceMembersContributionModel>()?.MembersContribution,
        models.TakeVolatileModel<AllianceMembersActivityModel>()?.MembersActivity, models.TakeVolatileModel<AllianceDiplomacyModel>()?.DiplomacyRelationships, models.TakeVolatileModel<AllianceRankChangeModel>()?.RankChange, answered);
}
