namespace Vantro.Orvex.Tutorial.Events;

/// <summary>News about the player's first steps.</summary>
public static class TutorialEvents
{
    /// <summary>Tells the mission that they ended with; null when the tutorial itself has found out.</summary>
    public static HubEvent<IMission?> TutorialCompletedEvent;

    public static void TriggerTutorialCompletedEvent(IMission? mission) => TutorialCompletedEvent.Raise(mission);
}
