namespace Vantro.Orvex.Minigames.Game;

/// <summary>How a duel has ended.</summary>
public class MinigameEndGameContext
{
    public bool IsVictory { get; set; }

    /// <summary>Stars that the player has won.</summary>
    public int Score { get; set; }

    /// <summary>What the player had won in the stage before; 0 for nothing.</summary>
    public int PreviousScore { get; set; }
}
