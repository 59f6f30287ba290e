/*
 * Holds the values of one report and sends it only when it is complete. MinigamesAnalyticsHelper
 * resets the object before a start report, and the same object then gathers damage, score and
 * outcome until the end report. The start time therefore survives from the first report into the
 * second, which is refused without it.
 */
using System.Globalization;

namespace Vantro.Orvex.Minigames.Analytics;

/// <summary>How a stage of a minigame went, for one report when it begins and one when it ends.</summary>
public class MinigameAnalyticsObject
{
    public MinigameActionType ActionType { get; set; }
    public string MinigameId { get; set; } = "";
    public string MinigameStageId { get; set; } = "";
    public MinigameOutcome Outcome { get; private set; }
    public int RetryCount { get; set; }

    /// <summary>What the player's weapons did, as a JSON list.</summary>
    public string WeaponsContext { get; set; } = "";
    public float DamageTaken { get; private set; }
    public string StartTime { get; private set; } = "";
    public string EndTime { get; private set; } = "";
    public int Score { get; private set; }

    /// <summary>
    /// UTC in the invariant culture, month first and with a 24-hour clock, so the player's language
    /// doesn't change the format.
    /// </summary>
    static string Now => Clock.Source.GetUtcNow().UtcDateTime.ToString("G", CultureInfo.InvariantCulture);

    public void ResetAnalyticsObject()
    {
        (ActionType, Outcome) = (MinigameActionType.None, MinigameOutcome.None);
        MinigameId = MinigameStageId = WeaponsContext = StartTime = EndTime = "";
        (RetryCount, Score, DamageTaken) = (0, 0, 0);
    }

    public void AddDamageTaken(float damage) => DamageTaken += damage;
    public void UpdateStartTime() => StartTime = Now;
    public void UpdateEndTime() => EndTime = Now;
    public void UpdateScore(int score) => Score = score;
    public void UpdateOutcome(MinigameOutcome outcome) => Outcome = outcome;

    /// <summary>
    /// None gives "end" as well, but the check before posting lets no such report through.
    /// </summary>
    public string GetActionTypeString() => ActionType == MinigameActionType.Start ? "start" : "end";

    public string GetMinigameOutcomeString() => Outcome == MinigameOutcome.None ? "" : Outcome.ToString().ToLowerInvariant();

    /// <summary>
    /// Both reports need the two ids. An end report also needs the weapons' list, both times and an
    /// outcome, while score, damage and retries may stay zero.
    /// </summary>
    public bool IsAnalyticsObjectValid() => MinigameId != "" && MinigameStageId != "" && ActionType switch
    {
        MinigameActionType.Start => true,
        MinigameActionType.End => WeaponsContext != "" && StartTime != "" && EndTime != "" && Outcome != MinigameOutcome.None,
        _ => false
    };

    public void PostMinigamesAnalyticsEvent()
    {
        // An incomplete report is dropped silently, without an exception or a log entry.
        if (IsAnalyticsObjectValid())
            Hub.AnalyticsSystem.PostMinigameEvent(AnalyticsTarget.Halvane, this);
    }
}
