namespace Vantro.Orvex.HUD;

/// <summary>News for what lies beside the HUD, such as toasts.</summary>
public static class HUDEvents
{
    public static HubEvent HudFrameActivatedEvent;
    public static HubEvent HudFrameDeactivatedEvent;

    public static HubEvent UnlockStateChangedEvent;

    /// <summary>Whether the wave defence's panel is on now.</summary>
    public static HubEvent<bool> WaveDefenseHudToggledEventDelegates;

    public static void TriggerHudFrameActivatedEvent() => HudFrameActivatedEvent.Raise();
    public static void TriggerHudFrameDeactivatedEvent() => HudFrameDeactivatedEvent.Raise();
    public static void TriggerWaveDefenseHudToggledEvent(bool active) => WaveDefenseHudToggledEventDelegates.Raise(active);
}
