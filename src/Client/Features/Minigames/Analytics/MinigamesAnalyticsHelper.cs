/*
 * Fills one MinigameAnalyticsObject and two weapon counters, and posts from them at the start and
 * the end of a duel. The start call clears everything, so hits, damage and outcome must be
 * recorded after it and before the end call. Both calls finish in Post, which adds what is known
 * of the selected stage.
 */
namespace Vantro.Orvex.Minigames.Analytics;

/// <summary>Tells how each duel begins and ends. What happens in between is gathered here.</summary>
public class MinigamesAnalyticsHelper
{
    public const string RetryCountString = "retry_";

    public MinigamesAnalyticsHelper() => Reinitialize();

    public WeaponAnalyticsContext LightWeaponContext { get; } = new();
    public WeaponAnalyticsContext HeavyWeaponContext { get; } = new();
    public MinigameAnalyticsObject AnalyticsObject { get; } = new();

    /// <summary>
    /// One counter for each stage: the stage id "boss" gives the key "retry_boss".
    /// </summary>
    static string RetryKey => RetryCountString + MinigamesManager.Instance.SelectedStageConfigId;

    public void Reinitialize()
    {
        AnalyticsObject.ResetAnalyticsObject();
        LightWeaponContext.Reset(WeaponAnalyticsContext.LightWeaponId);
        HeavyWeaponContext.Reset(WeaponAnalyticsContext.HeavyWeaponId);
    }

    public void PostAnalyticsStartEvent()
    {
        // Clearing comes first, as it would also wipe the start time set next.
        Reinitialize();
        AnalyticsObject.UpdateStartTime();
        Post(MinigameActionType.Start);
    }

    public void PostAnalyticsEndEvent()
    {
        AnalyticsObject.UpdateEndTime();
        // This must be set before Post, because an end report with an empty list is refused. The
        // light weapon comes first.
        AnalyticsObject.WeaponsContext = $"[{JsonParse.ToJson(LightWeaponContext.PrepareWeaponData(), false)},{JsonParse.ToJson(HeavyWeaponContext.PrepareWeaponData(), false)}]";
        Post(MinigameActionType.End);
    }

    /// <summary>How often the player has tried the stage again, on all devices and for ever.</summary>
    public int GetCurrentStageRetryCount() => PersistentPrefsManager.Instance.GetInt(RetryKey, 0, true);

    public void IncreaseCurrentStageRetryCount() => PersistentPrefsManager.Instance.SetInt(RetryKey, GetCurrentStageRetryCount() + 1, true);

    void Post(MinigameActionType action)
    {
        var manager = MinigamesManager.Instance;
        // The action and the ids are set before posting, since the validity check reads them.
        AnalyticsObject.ActionType = action;
        (AnalyticsObject.MinigameId, AnalyticsObject.MinigameStageId) = (manager.SelectedMinigameConfigId, manager.SelectedStageConfigId);
        // Read anew for each report, so a retry counted between start and end shows in the end
        // report.
        AnalyticsObject.RetryCount = GetCurrentStageRetryCount();
        AnalyticsObject.PostMinigamesAnalyticsEvent();
    }
}
