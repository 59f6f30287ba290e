namespace Vantro.Orvex.WaveDefense;

/// <summary>Tells the rest of the HUD when the player looks at a system where waves come.</summary>
public class HUDWaveDefenseLoadAndShow : HUDLoadAndShow<HUDWaveDefenseContext>
{
    public bool IsInWaveDefense() => Context is { IsWaveDefenseSystem: true };

    protected override void InitializeContext()
    {
        StopListening();
        Sections.OnEnterSection += OnEnterSection;
        Context = WaveDefenseManager.Instance.GetWaveDefenseHUDContext();
        UpdateHUDState();
    }

    protected override void OnDestroyed()
    {
        StopListening();
        base.OnDestroyed();
    }

    void StopListening() => Sections.OnEnterSection -= OnEnterSection;

    void UpdateHUDState()
    {
        if (Context == null)
            return;

        var was = Context.IsWaveDefenseSystem;
        Context.IsWaveDefenseSystem = WaveDefenseManager.Instance.IsActiveSystemWaveDefense();
        if (was != Context.IsWaveDefenseSystem)
            HUDEvents.TriggerWaveDefenseHudToggledEvent(!was);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
            UpdateHUDState();
        return CheckFeedback.Ignore;
    }
}
