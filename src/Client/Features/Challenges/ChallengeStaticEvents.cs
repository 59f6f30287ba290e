namespace Vantro.Orvex.Challenges;

/// <summary>News about the challenge that runs.</summary>
public static class ChallengeStaticEvents
{
    public static HubEvent<EntitySlot> ChallengeTimerEndedEvent;

    /// <summary>Tells the ladder's slot, or null when none runs any more.</summary>
    public static HubEvent<EntitySlot?> ActiveChallengeLadderSlotUpdatedEvent;
}
