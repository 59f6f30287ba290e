using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A question to the player whose answer decides how the mission goes on.</summary>
public class DilemmaData
{
    public long QuestionTranslationID { get; set; }

    /// <summary>What follows each answer, in the order in which the server counts them. Null for an answer that leads nowhere.</summary>
    public DilemmaContext?[] NextObjectives { get; set; } = [];
    public long CurrentMissionID { get; set; }
    public DialogueSide CharacterPosition { get; set; }

    /// <summary>The question, and who asks it.</summary>
    public DialogueChunk? DialogueChunk { get; set; }

    /// <summary>One answer: the objective that follows, and what the mission pays then.</summary>
    public class DilemmaContext : IRewardProvider
    {
        readonly List<InventoryItem>? _allRewards;
        readonly List<InventoryItem>? _itemRewards;
        readonly List<InventoryItem>? _factionPoints;

        public DilemmaContext(IMissionObjective objective, List<InventoryItem>? rewards, long factionArtId)
        {
            (Objective, _allRewards, FactionArtId) = (objective, rewards, factionArtId);
            if (rewards == null)
                return;
            (_itemRewards, _factionPoints) = ([], []);
            rewards.SeparateFactionPoint(ref _itemRewards, ref _factionPoints);
        }

        public IMissionObjective Objective { get; }

        /// <summary>-1 when no faction asks.</summary>
        public long FactionArtId { get; set; }
        public BundleMultiplier BundleRewardMultiplierType { get; set; }

        public List<InventoryItem>? GetRewards(RewardTypes rewardTypes) => rewardTypes switch
        {
            RewardTypes.All => _allRewards,
            RewardTypes.Items => _itemRewards,
            RewardTypes.FactionPoints => _factionPoints,
            _ => throw new ArgumentOutOfRangeException(nameof(rewardTypes), rewardTypes, null)
        };
    }
}
