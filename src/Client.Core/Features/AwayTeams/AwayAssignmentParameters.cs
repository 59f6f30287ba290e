using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>How a team would fare with a task. Bars follow the progress records, which change with each merge.</summary>
public partial class AwayAssignmentParameters : IMutableNetworkData
{
    const double Percent = 100;

    /// <param name="networkRequestOrder">The later answer counts.</param>
    /// <param name="requestPayloadHash">Of the team that was asked for.</param>
    public AwayAssignmentParameters(int networkRequestOrder, long requestPayloadHash) : this() => (NetworkRequestOrder, RequestPayloadHash) = (networkRequestOrder, requestPayloadHash);

    public ProgressData SuccessChanceProgressData { get; } = Share();
    public ProgressData CriticalSuccessProgressData { get; } = Share();
    public ProgressData RewardMultiplierProgressData { get; } = new(1, 1, float.MaxValue) { Display = ProgressDataDisplayType.Value };
    public ProgressData TotalOfficerAttackProgressData { get; } = Total();
    public ProgressData TotalOfficerDefenseProgressData { get; } = Total();
    public ProgressData TotalOfficerHealthProgressData { get; } = Total();

    /// <summary>The rewards that the player is shown. Empty until the references are resolved.</summary>
    public List<InventoryItem> RewardsList { get; } = [];

    /// <summary>What comes besides when it goes especially well.</summary>
    public List<InventoryItem> CriticalRewardsList { get; } = [];
    public List<InventoryItem> AllRewardsList { get; } = [];

    public int NetworkRequestOrder { get; set; }
    public long RequestPayloadHash { get; set; }

    /// <summary>The officers by place. The hash alone mixes teams up, and knows no leader.</summary>
    public string Team { get; set; } = "";

    /// <summary>A task shows these figures already.</summary>
    public bool Applied { get; set; }
    public DataStatus FetchStatus { get; private set; } = DataStatus.Done;

    /// <summary>A hash of some officers, the same in every order.</summary>
    public static long CalculatePayloadHash(IEnumerable<long>? officerIds) =>
        (officerIds ?? []).Where(static id => id != 0).Aggregate(1L, static (hash, id) => hash ^ ((int)id ^ (int)(id >> 32)));

    /// <param name="officerIds">By place; 0 or less for an empty one.</param>
    public static string TeamOf(IEnumerable<long> officerIds)
    {
        var places = officerIds.Select(static id => Math.Max(0, id)).ToList();
        return string.Join(' ', places.Take(places.FindLastIndex(static id => id != 0) + 1)) + ".";
    }

    public void SetFetchStatus(DataStatus dataStatus)
    {
        if (FetchStatus == dataStatus)
            return;
        FetchStatus = dataStatus;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.SUCCESS_CHANCE);
    }

    /// <summary>Empties the lists, whose place those of newer figures take.</summary>
    public void DoPreMerge()
    {
        ClearRewardLists();
        Rewards.Clear();
        CriticalRewards.Clear();
        CriticalTraitScores.Clear();
    }

    public void ResolveReferences(InventoryService? inventoryService, SpecService? specService)
    {
        if (inventoryService == null || specService == null)
            return;
        foreach (var item in Rewards.Concat(CriticalRewards))
            inventoryService.ResolveReference(item, null);
        PopulateRewardsList();
        ShowFigures();
    }

    public void PopulateRewardsList()
    {
        ClearRewardLists();
        foreach (var item in CriticalRewards)
            item.IsCritical = true;
        RewardsList.AddRange(Rewards.Where(static item => !item.IsExcludedBy(ShowInInventoryRule.Hidden)));
        CriticalRewardsList.AddRange(CriticalRewards.Where(static item => !item.IsExcludedBy(ShowInInventoryRule.Hidden)));
        AllRewardsList.AddRange(RewardsList.Concat(CriticalRewardsList));
    }

    // Zeros count too: a team may well have no chance.
    partial void OnMergeFrom(AwayAssignmentParameters other)
    {
        (SuccessChance, CriticalSuccessChance, Duration) = (other.SuccessChance, other.CriticalSuccessChance, other.Duration);
        (TotalOfficersAttack, TotalOfficersDefense, TotalOfficersHealth) = (other.TotalOfficersAttack, other.TotalOfficersDefense, other.TotalOfficersHealth);
        RewardMultiplier = other.RewardMultiplier == 0 ? 1 : other.RewardMultiplier;
        ClearRewardLists();
        ShowFigures();
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.AllGeneratedFields);
    }

    partial void CloneClient(AwayAssignmentParameters us, AwayAssignmentParameters other)
    {
        (us.NetworkRequestOrder, us.RequestPayloadHash, us.Team, us.Applied, us.FetchStatus) = (other.NetworkRequestOrder, other.RequestPayloadHash, other.Team, other.Applied, other.FetchStatus);
        us.ShowFigures();
    }

    static ProgressData Share() => new(0, 1) { Display = ProgressDataDisplayType.Percentage };
    static ProgressData Total() => new(0, float.MaxValue) { Display = ProgressDataDisplayType.Value };

    void ShowFigures()
    {
        SuccessChanceProgressData.CurrentValue = SuccessChance / Percent;
        CriticalSuccessProgressData.CurrentValue = CriticalSuccessChance / Percent;
        RewardMultiplierProgressData.CurrentValue = RewardMultiplier;
        TotalOfficerAttackProgressData.CurrentValue = TotalOfficersAttack;
        TotalOfficerDefenseProgressData.CurrentValue = TotalOfficersDefense;
        TotalOfficerHealthProgressData.CurrentValue = TotalOfficersHealth;
        foreach (var progress in new[] { SuccessChanceProgressData, CriticalSuccessProgressData, RewardMultiplierProgressData, TotalOfficerAttackProgressData,
            TotalOfficerDefenseProgressData, TotalOfficerHealthProgressData })
            progress.Tick();
    }

    void ClearRewardLists()
    {
        RewardsList.Clear();
        CriticalRewardsList.Clear();
        AllRewardsList.Clear();
    }
}
