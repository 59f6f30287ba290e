using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What the mission pays: the rewards of the objective that ends it. After a dilemma that depends on the answer.</summary>
public partial class Mission
{
    // Stands for all that isn't known before the player has decided.
    static readonly InventoryItem _unknownRewardItem = new() { Type = InventoryItemType.InventoryUndefined };

    List<InventoryItem>? _possibleRewards = [];
    List<InventoryItem>? _itemRewards;
    List<InventoryItem>? _factionRewards;

    /// <summary>The rewards for each objective that an answer leads to.</summary>
    readonly Dictionary<long, List<InventoryItem>?> _dilemmaRewards = new();

    public List<InventoryItem>? Rewards => _possibleRewards;
    public bool HasDilemma => DilemmaObjectiveId != 0;
    public long DilemmaObjectiveId { get; private set; }

    public List<InventoryItem>? GetRewards(RewardTypes rewardTypes) => rewardTypes switch
    {
        RewardTypes.All => _possibleRewards,
        RewardTypes.Items => _itemRewards,
        RewardTypes.FactionPoints => _factionRewards,
        _ => throw new ArgumentOutOfRangeException(nameof(rewardTypes), rewardTypes, null)
    };

    public List<InventoryItem>? GetRewardsForChoice(long objectiveId) => _dilemmaRewards.GetValueOrDefault(objectiveId);

    /// <param name="chosenObjective">The one that followed the dilemma.</param>
    public void UpdateRewardsFromChoice(long chosenObjective)
    {
        if (GetRewardsForChoice(chosenObjective) is { } rewards)
            SetRewards(rewards);
        else
            Debug.LogErrorFormat(LogGroup, "Mission::UpdateRewardsFromChoice - {0} has no associated rewards for mission {1}", chosenObjective, Id);
    }

    internal void BuildRewards(InventoryService inventoryService) => SetRewards(GetRewardsRecursively(inventoryService, FirstObjectiveId, []));

    void SetRewards(List<InventoryItem>? rewards)
    {
        _possibleRewards = rewards;
        if (rewards == null)
            return;
        (_itemRewards, _factionRewards) = ([], []);
        rewards.SeparateFactionPoint(ref _itemRewards, ref _factionRewards);
    }

    /// <param name="visited">A chain that leads back to itself ends there.</param>
    /// <returns>Null when the chain ends at an objective that isn't there.</returns>
    List<InventoryItem>? GetRewardsRecursively(InventoryService inventoryService, long objectiveId, HashSet<long> visited)
    {
        if (GetObjective(objectiveId) is not MissionObjective objective || !visited.Add(objectiveId))
            return null;
        switch (objective.CompletionOptions)
        {
            case []:
                return GetRewardsOf(objective, inventoryService);
            case [var next]:
                return GetRewardsRecursively(inventoryService, next, visited);
        }

        DilemmaObjectiveId = objectiveId;
        foreach (var option in objective.CompletionOptions)
            if (GetObjective(option) != null && !_dilemmaRewards.ContainsKey(option))
                _dilemmaRewards[option] = GetRewardsRecursively(inventoryService, option, [.. visited]);
        return [_unknownRewardItem];
    }

    /// <summary>Equal ones together, and without what only opens a way.</summary>
    static List<InventoryItem> GetRewardsOf(MissionObjective objective, InventoryService inventoryService) => objective.Rewards
        .SelectMany(static inventory => inventory.Items)
        .Where(static item => item.ItemType is not (InventoryItemType.InventoryMissionAccess or InventoryItemType.InventoryGalaxyTransition))
        .GroupBy(static item => item)
        .Select(same =>
        {
            var reward = new InventoryItem(same.Key) { Count = same.Sum(static item => item.Count), IsRewardOrShopItem = true };
            inventoryService.ResolveReference(reward, null);
            return reward;
        })
        .ToList();
}
