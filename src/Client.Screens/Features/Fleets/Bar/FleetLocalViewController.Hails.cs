using System;

namespace Vantro.Orvex.HUD;

/// <summary>The button by which the fleet greets the others around it, and how long it has to be silent after that.</summary>
public partial class FleetLocalViewController
{
    public enum HailingFrequenciesButtonState
    {
        Hidden, Disabled, Ready, Cooldown
    }

    [Stored] Button _hailButton;
    [Stored] TimerWidget _hailingFrequenciesTimer;

    public void ShowHails()
    {
        if (m_localContext is not { } fleet)
            return;

        // The player sees who answers.
        var chosen = Chosen;
        Fleets.RequestViewFleet(fleet, false);
        var bar = localProvider as FleetBarViewController;
        if (!Hails.TryShowPopup(fleet, bar == null ? null : bar.GetHailingFrequenciesPopupAnchor(fleet.UiOrderIndex), false))
            return;

        ClearMap();
        ChooseAfterGreeting(chosen, fleet);
    }

    /// <summary>What is chosen on the map.</summary>
    internal static MapChoice? Chosen => MapPanel.OrNull()?.Choice;

    static NavigationInteractionUIViewController? MapPanel => NavigationSectionManager.Instance.OrNull()?.NavigationManager.OrNull()?.NavigationInteractionUIViewController;

    /// <summary>Whoever has said nothing needn't wait for an answer.</summary>
    internal static void ChooseAfterGreeting(MapChoice? chosen, FleetPlayerData fleet) =>
        MapPanel.OrNull()?.ChooseAfter(chosen, () => HailingFrequenciesManager.Instance.IsPopupOpen || HailingFrequenciesManager.Instance.IsGreeting(fleet.ID));

    /// <summary>Closes what the map and the bar have open.</summary>
    internal static void ClearMap()
    {
        Collapse();
        var panel = MapPanel;
        if (panel != null)
            panel.HideInteraction();
    }

    public HailingFrequenciesButtonState GetHailingFrequenciesButtonState()
    {
        var hails = Hails;
        if (m_localContext is not { IsDeployed: true } fleet || !hails.IsSendEnabled)
            return HailingFrequenciesButtonState.Hidden;
        if (hails.GetHailingFrequencyCooldownForDock(fleet.DrydockID) > 0)
            return HailingFrequenciesButtonState.Cooldown;
        return hails.CanSendHailingFrequency(fleet, false) ? HailingFrequenciesButtonState.Ready : HailingFrequenciesButtonState.Disabled;
    }

    void HandleHailingFrequenciesButtonState(FleetPlayerData fleet)
    {
        var state = GetHailingFrequenciesButtonState();
        _hailButton.SetShown(state != HailingFrequenciesButtonState.Hidden);
        _hailButton.Interactable = state != HailingFrequenciesButtonState.Disabled;
        if (state != HailingFrequenciesButtonState.Cooldown)
            fleet.HailingFrequencyCooldownTimer = null;
        else
            fleet.HailingFrequencyCooldownTimer ??= new TimerDataContext(DateTimeUtils.UtcNow,
                (int)Math.Ceiling(Hails.GetHailingFrequencyCooldownForDock(fleet.DrydockID)));
        Bind(_hailingFrequenciesTimer, fleet.HailingFrequencyCooldownTimer);
    }

    void TickHailingFrequencyCooldown()
    {
        if (m_localContext is not { HailingFrequencyCooldownTimer: TimerDataContext timer } fleet || !timer.Tick(Clock.Delta))
            return;

        timer.DirtyFlagsObservable.TriggerReactiveEvent();
        if (timer.TimerState == TimerStates.Complete)
            HandleHailingFrequenciesButtonState(fleet);
    }
}
