using System;
using System.Collections.Generic;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player's officers and elite commanders have in common: levels, ranks and the figures that follow from them.</summary>
public abstract partial class BaseOfficerService(ServerContext ctx) : GSService(ctx)
{
    const int LogGroup = (int)OrvexLogGroups.Officers;

    protected readonly List<ResourceData> _defaultCurrencies = new(3);

    [DataContract]
    protected struct OfficerIdRequest
    {
        [DataMember(Name = "officer_id")] public long OfficerId;
    }

    protected SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    protected InventoryService InventoryService => field ??= Services.GetRequiredService<InventoryService>();
    protected ResourcesService ResourceService => field ??= Services.GetRequiredService<ResourcesService>();
    protected ThreatLevelService ThreatService => field ??= Services.GetRequiredService<ThreatLevelService>();

    /// <summary>What screens about officers show of the player's stock.</summary>
    public abstract List<ResourceData> GetDefaultCurrencies();
    public abstract Officer? GetOfficerById(long officerId);

    /// <summary>What the officer's next level costs.</summary>
    public ResourceData? GetLevelUpCurrency(Officer? officer) =>
        officer == null ? null : officer.Spec.IntelType is 0 or -1 ? GetStandardLevelUpCurrency() : Find(officer.Spec.IntelType);

    public ResourceData? GetStandardLevelUpCurrency() => SpecService.GetResourceConfig() is { } config ? Find(config.OfficerExchangeCurrencyId) : null;

    public void RequestLevelUpOfficer(long officerId, CallbackContainer<Officer> callbacks) => Send(GameServerEndpoints.LEVEL_UP_OFFICER, officerId, callbacks);
    public void RequestEvolveOfficer(long officerId, CallbackContainer<Officer> callbacks) => Send(GameServerEndpoints.EVOLVE_OFFICER, officerId, callbacks);

    /// <summary>Works out what follows from what has changed.</summary>
    /// <param name="dirtyFlags">-1 for everything.</param>
    public virtual void RefreshOfficer(Officer officer, int dirtyFlags)
    {
        if ((dirtyFlags & Officer.DirtyFlagsConsts.LEVEL) != 0)
        {
            officer.NextLevelIntelSpec = SpecService.GetOfficerIntelSpec(officer.Spec.OfficerType, Math.Min(officer.Level + 1, officer.OverallMaxLevel));
            officer.CoreStats?.UpdateCurrentLevel(officer.Level);
            officer.UpdateUpgradeActionData(GetLevelUpCost(officer), ResourceService);
        }

        if ((dirtyFlags & (Officer.DirtyFlagsConsts.RANK_INDEX | Officer.DirtyFlagsConsts.SHARD_COUNT)) != 0)
            RefreshOfficerShardCount(officer);
        if ((dirtyFlags & Officer.DirtyFlagsConsts.RANK_INDEX) != 0)
            officer.UpdatePromoteActionData(ResourceService);
    }

    public void RefreshOfficerShardCount(Officer officer)
    {
        var limitToCurrentRank = false;
        officer.Progress ??= new ProgressData();
        CalculateShardProgress(officer, officer.ShardCount, officer.Progress, ref limitToCurrentRank);
        officer.Progress.Tick();
    }

    /// <summary>How much of the way to the next rank so many shards are.</summary>
    /// <param name="limitToCurrentRank">Comes back set for an officer with fewer shards than the present rank asks for.</param>
    public void CalculateShardProgress(Officer officer, int shardCount, ProgressData progress, ref bool limitToCurrentRank)
    {
        var held = Math.Min(shardCount, GetShardsRequiredAtRank(officer, officer.OverallMaxRank));
        var basis = GetShardsRequiredAtRank(officer, officer.CurrentRank);
        var isLast = limitToCurrentRank || officer.CurrentRank == officer.OverallMaxRank;
        var most = GetShardsRequiredAtRank(officer, isLast ? officer.CurrentRank : officer.CurrentRank + 1);
        if (held < basis)
            (limitToCurrentRank, most) = (true, GetShardsRequiredAtRank(officer, 0));
        else if (!isLast)
            (held, most) = (held - basis, most - basis);
        (progress.MaxValue, progress.CurrentValue) = (most, Math.Max(0, held));
    }

    /// <summary>Counting all since the first one.</summary>
    /// <param name="rank">From 0 on.</param>
    public int GetShardsRequiredAtRank(Officer officer, int rank) =>
        rank < 0 || officer.Spec.Ranks.Count == 0 ? 0 : officer.Spec.Ranks[Math.Min(rank, officer.OverallMaxRank)].ShardsRequired;

    protected ResourceData? Find(long resourceId) => ResourceService.TryGetResourceByID(resourceId, out var resource) ? resource : null;

    List<MutableResourceData>? GetLevelUpCost(Officer officer)
    {
        if (GetLevelUpCurrency(officer)?.Spec is { } currency && officer.NextLevelIntelSpec?.Requirements.TryGetValue((int)officer.Spec.Rarity, out var price) == true)
            return [new MutableResourceData(currency, price)];

        Debug.LogErrorFormat(LogGroup, "Missing resource spec for officer levelup {0}", officer.Id);
        return null;
    }

    void Send(string path, long officerId, CallbackContainer<Officer> callbacks) =>
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.Regular, new OfficerIdRequest { OfficerId = officerId }), callbacks, () => GetOfficerById(officerId)!);
}
