using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Finds alliances and players, and has the crates that alliances get.</summary>
[NotBuilt]
public class AlliancePlatformService(ServerContext ctx, string product) : BasePlatformService(ctx, product)
{
    /// <summary>Of the last search.</summary>
    public List<AllianceProfile> MatchingAlliances => [];

    /// <summary>Players with the name that was looked for, who could be invited.</summary>
    public List<UserProfile> LookupPlayers => [];

    public void RequestLookupPlayer(string name, CallbackContainer<AllianceProfile>? callbackContainer)
    {
    }

    public void RequestAllianceIDsMatchingCriteria(string searchName, string searchTag, bool excludePrivateAlliances, int searchRange, int searchStat,
        CallbackContainer<List<AllianceProfile>>? callbackContainer)
    {
    }

    public void SearchPlayerMatchAlliances(bool excludePrivateAlliances, CallbackContainer<List<AllianceProfile>>? callbackContainer)
    {
    }

    public void ClearSearchMatchingAlliances()
    {
    }

    public List<Bundle>? GetContributionChestBundles() => null;
    public Bundle? GetCombinedContributionChestBundle() => null;

    protected override string GetVersion() => "v1";
}
