#nullable enable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player's officers and elite commanders have in common: levels, ranks and the figures that follow from them.</summary>
public abstract class BaseOfficerService(ServerContext ctx) : GSService(ctx)
{
    public abstract List<ResourceData> GetDefaultCurrencies();
    public abstract Officer? GetOfficerById(long officerId);
    [NotBuilt] public ResourceData? GetLevelUpCurrency(Officer officer) => null;
    [NotBuilt] public ResourceData? GetStandardLevelUpCurrency() => null;
    [NotBuilt] public void RequestLevelUpOfficer(long officerId, CallbackContainer<Officer> callbacks) { }
    [NotBuilt] public void RequestEvolveOfficer(long officerId, CallbackContainer<Officer> callbacks) { }
    [NotBuilt] public virtual void RefreshOfficer(Officer officer, int dirtyFlags) { }
    [NotBuilt] public void RefreshOfficerShardCount(Officer officer) { }
    [NotBuilt] public void CalculateShardProgress(Officer officer, int shardCount, ProgressData progress, ref bool limitToCurrentRank) { }
    [NotBuilt] public int GetShardsRequiredAtRank(Officer officer, int rank) => 0;
}
