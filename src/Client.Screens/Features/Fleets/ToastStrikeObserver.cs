using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>Somebody's single blow has hit one of the player's fleets. Several at once between the same two are told once.</summary>
public class ToastStrikeObserver : ToastObserver
{
    protected override void Listen() => StrikeEvents.StrikesAddedEvent += StrikesAddedEventHandler;

    void StrikesAddedEventHandler(List<StrikeData> strikes)
    {
        var me = LocalPlayer.Profile?.UserId;
        foreach (var strike in strikes.Where(strike => strike.TargetUserId == me && strike.AttackerUserId != me).DistinctBy(static strike => (strike.AttackerFleetId, strike.TargetFleetId)))
        {
            EnqueueToast(strike.TargetDestroyed
                ? new Toast(ToastState.StrikeDefeat, _localeSettings.Defeat, _localeSettings.QuenmarCubeBattleIconId, null, GameEvents.TOASTS_SHOW_DEFEAT, strike)
                : new Toast(ToastState.StrikeHit, _localeSettings.StrikeHit, _localeSettings.QuenmarCubeBattleIconId, null, GameEvents.TOASTS_SHOW_NEGATIVE, strike));
        }
    }
}
