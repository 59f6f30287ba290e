namespace Vantro.Orvex.HUD;

/// <summary>A ship's ability has helped or weakened one of the player's fleets.</summary>
public class ToastStatusEffectObserver : NoticeToastObserver
{
    protected override NotificationProducerType Producer => NotificationProducerType.ShipAbility;

    protected override bool Concerns(Notification notification) => notification.ShipAbilityParams != null;

    /// <summary>Who did it has to be known.</summary>
    protected override bool TryTell(Notification notification)
    {
        var ability = notification.ShipAbilityParams;
        var fleet = LocaleUtilities.Localize(BattleLogLocaleSettings.With(_localeSettings.FleetNameContext, FleetsManager.Instance.GetPlayerFleetIndex(ability.TargetFleetId)), false, false);
        var duration = LocaleUtilities.LocalizeTimeToDynamicDegrees(ability.Duration * 1000);
        if (ability.UserId == LocalPlayer.Profile?.UserId)
            EnqueueToast(new Toast(ToastState.Standard, _localeSettings.ShipSupportedSelfTextContext, "", null, GameEvents.TOASTS_SHOW_NEUTRAL, null, fleet, duration));
        else if (UserProfileManager.Instance.GetUserProfile(ability.UserId, null, false) is not { IsFetched: true } user)
            return false;
        else
            EnqueueToast(ability.AbilityType == NotificationShipAbilityType.NotificationShipAbilityShipSupported
                ? new Toast(ToastState.Standard, _localeSettings.ShipSupportedTextContext, "", null, GameEvents.TOASTS_SHOW_POSITIVE, null, fleet, user.Name, duration)
                : new Toast(ToastState.Standard, _localeSettings.ShipDisruptedTextContext, "", null, GameEvents.TOASTS_SHOW_NEGATIVE, null, fleet, user.Name, duration));
        return true;
    }
}
