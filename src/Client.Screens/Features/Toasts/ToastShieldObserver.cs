namespace Vantro.Orvex.HUD;

/// <summary>The station's shield is up.</summary>
public class ToastShieldObserver : ToastObserver
{
    protected override void Listen()
    {
        StarbaseEvents.StarbaseShieldActivatedEvent += ShieldActivatedEvent;
        StarbaseEvents.StarbaseShieldChanged += ShieldActivatedEvent;
    }

    void ShieldActivatedEvent(StarbaseShieldData shield)
    {
        if (shield is not { IsShieldActive: true } || IsExpired(shield.TimerData.StartTime, "Shield"))
            return;
        EnqueueToast(new Toast(ToastState.Standard, _localeSettings.PeaceShieldActivatedContext, _localeSettings.StationBattleIconId, ShieldToastClicked, GameEvents.TOASTS_SHOW_POSITIVE, null,
            LocaleUtilities.LocalizeTimeToSpans((long)shield.TimerData.TotalDuration.TotalMilliseconds)));
    }

    static void ShieldToastClicked(Toast toast) => SectionID.Starbase_Exterior.Enter();
}
