using System;

namespace Vantro.Orvex.HUD;

/// <summary>Somebody has brought the common station elsewhere. Whoever looks at its star from there sees nothing of it any more, and reads why.</summary>
public class ToastAllianceStarbaseObserver : ToastObserver
{
    protected override void Listen() => AllianceEvents.AllianceStarbaseRelocate += OnRelocated;

    void OnRelocated(OrvexServer.Models.Starbase starbase)
    {
        if (starbase.State == StarbaseState.UNDEPLOYED)
            Tell(_localeSettings.AllianceStationRecalledContext);
        // A new one comes to its first mooring by itself.
        else if (starbase.LastRelocation > DateTime.UnixEpoch)
            Tell(_localeSettings.AllianceStationMovedContext,
                LocaleUtilities.Localize(new LocaleTextContext(_localeSettings.SystemNameContext) { IdentifierParameters = [starbase.Address?.System ?? 0] }, false, false));
    }

    void Tell(LocaleTextContext text, params object[] words) =>
        EnqueueToast(new Toast(ToastState.Standard, text, _localeSettings.AllianceIconId, static _ => AllianceStarbaseManager.Instance.Enter(), GameEvents.TOASTS_SHOW_NEUTRAL, null, words));
}
