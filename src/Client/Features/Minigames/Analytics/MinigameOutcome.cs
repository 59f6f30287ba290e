/*
 * Holds how a stage ended; None blocks its end report.
 */
namespace Vantro.Orvex.Minigames.Analytics;

public enum MinigameOutcome
{
    None, Win, Lose, Skip
}
