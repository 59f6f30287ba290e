namespace Vantro.OrvexServer.Models;

/// <summary>News about challenges that the server has confirmed.</summary>
public static class ChallengeEvents
{
    /// <summary>The slot of the ladder, and the milestone up to which it was paid.</summary>
    public static HubEvent<long, int> ChallengeMilestoneRewardClaimedEvent;

    public static void TriggerChallengeMilestoneRewardClaimedEvent(long slotId, int milestone) => ChallengeMilestoneRewardClaimedEvent.Raise(slotId, milestone);
}
