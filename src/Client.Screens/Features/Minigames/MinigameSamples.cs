/*
 * Builds sample contexts for two screens: the first minigame's stages, and a victory with a score
 * of 3.
 */
using Vantro.Orvex.Minigames.Game;

namespace Vantro.Orvex.Minigames;

public class MinigameStagesViewControllerSample : ScreenSample
{
    public override object Make() => new MinigameStagesContext(MinigamesManager.Instance.GetFirstMinigame());
}

public class EndGameControllerSample : ScreenSample
{
    public override object Make() => new MinigameEndGameContext { IsVictory = true, Score = 3 };
}
