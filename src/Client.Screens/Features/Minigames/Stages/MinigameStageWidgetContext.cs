namespace Vantro.Orvex.Minigames;

/// <summary>A stage, and the game that it belongs to.</summary>
public class MinigameStageWidgetContext(IMinigame minigame, IMinigameStage stage)
{
    public IMinigame Minigame => minigame;
    public IMinigameStage Stage => stage;
}

/// <summary>The most stars that the player has won in a stage.</summary>
public class MinigameStageScoreWidgetContext(int currentScore)
{
    public int CurrentScore => currentScore;
}
