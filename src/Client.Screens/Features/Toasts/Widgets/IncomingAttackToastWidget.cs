using System.Globalization;

namespace Vantro.Orvex.HUD;

/// <summary>Somebody is on the way to attack one of the player's fleets.</summary>
public class IncomingAttackToastWidget : ToastWidget
{
    [Stored] BattleLogLocaleSettings _battleTexts;

    /// <summary>Until the attacker is there.</summary>
    [Stored] TimerWidget _time;

    public override bool Shows(ToastState state) => state is ToastState.IncomingAttack or ToastState.IncomingAttackFaction;

    protected override void OnDidBindContext()
    {
        if (m_context.Data is not IncomingAttackNotificationData attack)
        {
            ReleaseDataContext();
            return;
        }

        var arrival = attack.Notification.ExpiryTimestamp;
        _time.SetShown(arrival != null);
        _time.Present(null, arrival == null ? null : new TimerDataContext(arrival.ToDateTime()));
        var fleet = BattleLogLocaleSettings.With(_localeSettings.FleetNameContext, attack.TargetedFleet?.Index ?? 0);
        Show(_localeSettings.IncomingAttack, new LocaleTextContext(_localeSettings.Opponents)
        {
            TextParameters = [Localise(_battleTexts.NameOf(attack.AttackerUserData)), Localise(fleet)]
        }, _localeSettings.FleetBattleIconId, attack.AttackerOfficerSpec is { } captain ? string.Format(CultureInfo.InvariantCulture, _localeSettings.CaptainIconId, captain.IdRefs.ArtId) : "");
    }

    protected override void OnAboutToReleaseContext()
    {
        _time.SetShown(false);
        _time.Drop();
    }

    static string Localise(LocaleTextContext text) => Localizer.Localise(text, false, TextLocalizer.TextCase.Default);
}
