namespace Vantro.Orvex.Achievements;

/// <summary>What the player does on the screens of the achievements.</summary>
public static class AchievementStaticEvents
{
    /// <summary>The player looks into a category, which is named by its event.</summary>
    public static HubEvent<string> OnSelectedBucketEventDelegate;
    public static HubEvent OnClaimedAchievementRewardEventDelegate;

    public static void TriggerSelectedBucketEvent(string bucket) => OnSelectedBucketEventDelegate.Raise(bucket);
    public static void TriggerClaimedAchievementRewardEvent() => OnClaimedAchievementRewardEventDelegate.Raise();
}
