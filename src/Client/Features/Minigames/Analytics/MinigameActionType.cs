/*
 * Tells start reports from end reports; None makes a report invalid.
 */
namespace Vantro.Orvex.Minigames.Analytics;

public enum MinigameActionType
{
    None, Start, End
}
