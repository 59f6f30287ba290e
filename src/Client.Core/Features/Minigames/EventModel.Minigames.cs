using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Models;

/// <summary>An event that is played as a game within the game, or as a stage of one.</summary>
public sealed partial class EventModel : IMinigame, IMinigameStage
{
    /// <summary>A stage has a prize for each star; what the last one names is paid.</summary>
    const int StageRewardsIndex = 2;

    public List<IMinigameStage> Stages { get; set; } = [];
    public int Score { get; private set; }
    public bool Locked { get; private set; }
    public MinigameGameplay? GameplayConfig { get; private set; }

    public void BuildMinigameStage(MinigameStage stage, StageSettings settings) =>
        (Locked, Score, GameplayConfig) = (stage.Locked, (int)stage.Score, new MinigameGameplay(settings.GameSettings));

    public bool IsCompleted() => Score > 0;
    public bool IsUnlockedAndNotCompleted() => Score == 0 && !Locked;

    public List<InventoryItem> GetStageRewards() => !AreRewardsValid() ? []
        : [.. (_tiers[StageRewardsIndex].GetRewards(RewardTypes.Items) ?? []).Where(static item => !item.IsExcludedBy(ShowInInventoryRule.Hidden))];

    public bool AreRewardsValid()
    {
        if (_tiers.Count is 0 or StageRewardsIndex + 1)
            return _tiers.Count > 0;
        Debug.LogError("Rewards aren't correctly set.");
        return false;
    }
}
