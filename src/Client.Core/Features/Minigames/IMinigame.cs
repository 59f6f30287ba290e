using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

/// <summary>A game within the game, with its stages.</summary>
public interface IMinigame : ITournament
{
    List<IMinigameStage> Stages { get; set; }
}

/// <summary>A stage of a game, as the player stands in it.</summary>
public interface IMinigameStage : ITournament
{
    /// <summary>The most stars that the player has won in the game, up to 3; 0 before the first victory.</summary>
    int Score { get; }
    bool Locked { get; }

    /// <summary>Null before the server has said how the player stands.</summary>
    MinigameGameplay? GameplayConfig { get; }
    void BuildMinigameStage(MinigameStage stage, StageSettings settings);
    bool IsCompleted();
    bool IsUnlockedAndNotCompleted();

    /// <summary>What the first victory brings.</summary>
    List<InventoryItem> GetStageRewards();
    bool AreRewardsValid();
}
