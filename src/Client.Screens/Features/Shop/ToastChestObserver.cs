using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>A crate that the player can have again after a while is there again. The desktop tells it, too, while the game is out of sight.</summary>
public class ToastChestObserver : ToastObserver
{
    const float SecondsBetweenLooks = 1;

    readonly List<Bundle> _trackedBundles = [];
    Routine? _looking;

    static ShopCategory TrackedCategory => ShopCategory.Chests;

    protected override void Listen()
    {
        _trackedBundles.Clear();
        ShopEvents.BundleListReadyEvent += BundleListReadyEventHandler;
        StopRoutine(_looking);
        _looking = StartRoutine(Look());
    }

    /// <summary>The shop is asked once the player is home; from then on it tells by itself.</summary>
    IEnumerator Look()
    {
        while (!SectionID.Starbase_Exterior.IsCurrent)
            yield return SecondsBetweenLooks;

        List<Bundle>? known = null;
        if (ShopSceneManager.Instance.TryGetBundlesByCategory(TrackedCategory, ref known) && known is { Count: > 0 })
            BundleListReadyEventHandler(TrackedCategory, known);
        else
            ShopSceneManager.Instance.FetchBundles(CurrencyType.Virtual, TrackedCategory, new CallbackContainer<List<Bundle>>(static _ => { }, OnFetchFailed, CallbackErrorHandling.Ignore));
        while (true)
        {
            yield return SecondsBetweenLooks;
            CheckTimers();
        }
    }

    void BundleListReadyEventHandler(ShopCategory category, IList<Bundle> bundles)
    {
        if (category != TrackedCategory)
            return;

        foreach (var bundle in bundles)
        {
            _trackedBundles.RemoveAll(tracked => tracked.Id == bundle.Id);
            Hub.PushNotificationManager.DequeueLocalNotification(IdentifierOf(bundle), (int)bundle.Id);
            if (bundle.CooldownTimerData is not { } cooldown || cooldown.RemainingTime <= TimeSpan.Zero)
                continue;

            _trackedBundles.Add(bundle);
            Hub.PushNotificationManager.EnqueueLocalNotification(_localeSettings.DailyChestReadyNotificationContext, (int)cooldown.RemainingTime.TotalSeconds, IdentifierOf(bundle), (int)bundle.Id);
        }
    }

    void CheckTimers()
    {
        foreach (var bundle in _trackedBundles.Where(static bundle => !(bundle.CooldownTimerData?.RemainingTime > TimeSpan.Zero)).ToList())
        {
            _trackedBundles.Remove(bundle);
            if (!SectionID.Shop_List.IsCurrent)
                EnqueueToast(new Toast(ToastState.Standard, _localeSettings.DailyChestReadyToastContext, _localeSettings.ChestIconIdentifier, ChestToastClick,
                    GameEvents.TOASTS_SHOW_POSITIVE, bundle)
                { Picture = bundle.Metadata?.AssetId ?? "", IsStillTrue = () => IsThere(bundle.Id) });
        }
    }

    /// <summary>The shop may have another object for it by now.</summary>
    static bool IsThere(long id)
    {
        List<Bundle>? known = null;
        return ShopSceneManager.Instance.TryGetBundlesByCategory(TrackedCategory, ref known) && known?.Exists(crate => crate.Id == id && !(crate.CooldownTimerData?.RemainingTime > TimeSpan.Zero)) == true;
    }

    static string IdentifierOf(Bundle bundle) => bundle.BundleType.Key;

    static void OnFetchFailed(GSError? error) => Debug.LogErrorFormat("[ToastChestObserver] Failed to fetch bundles, GSError: {0}", error?.Message);

    static void ChestToastClick(Toast toast) =>
        SectionID.Shop_List.Enter(new BundleGroupConfig(TrackedCategory, CurrencyType.Virtual, true));
}
