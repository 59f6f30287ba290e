namespace OrvexLib.Videos.Events;

/// <summary>News about the cutscenes of events.</summary>
public static class CutsceneStaticEvents
{
    public static HubEvent<ITournament> OnCutsceneAvailableEvent;

    public static void TriggerCutsceneAvailableEvent(ITournament cutscene) => OnCutsceneAvailableEvent.Raise(cutscene);
}
