using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>What the game shows of the shop while the player is elsewhere: the next free crate, the best sale, and when the daily pack is back.</summary>
public partial class ShopSceneManager
{
    public const string DailyRewardPackTimestampKey = "daily_reward_pack_timestamp_key";
    public const string DailyRewardPackMessageKey = "daily_reward_pack_notification_message_key";

    /// <summary>Minutes from one notice to the next.</summary>
    public const int DailyRewardPackNotificationCooldown = 30;

    static DateTime DeviceNow => Clock.Source.GetUtcNow().UtcDateTime;

    IList<Bundle>? _lumeracBundles;
    IList<Bundle>? _resourcesDrpBundles;
    IList<Bundle>? _plcBundles;

    /// <summary>A pack was ordered, and the next list of packs says when it returns.</summary>
    bool _awaitsPack;
    CachedService<UserProfileService> _userProfileServiceCache;

    /// <summary>The free crate that can be had now, or that comes next.</summary>
    public Bundle? PromotionChest { get; private set; }
    public bool IsPromotionChestAvailable { get; private set; }
    public Bundle? SaleChest { get; private set; }

    public static bool IsFreeBundle(Bundle? bundle) => bundle?.RollCosts?.Any(static cost => cost.BundleCost?.CurrentCost?.Cost.Amount > 0) != true;

    /// <summary>A daily pack is better than an offer for the player's stage, and that is better than any other. Then the order of the shelf decides.</summary>
    public static Bundle CompareBundle(Bundle previousBundle, Bundle newBundle)
    {
        if (IsDailyPack(previousBundle) != IsDailyPack(newBundle))
            return IsDailyPack(newBundle) ? newBundle : previousBundle;
        if (previousBundle.IsPlayerlifecycle != newBundle.IsPlayerlifecycle)
            return newBundle.IsPlayerlifecycle ? newBundle : previousBundle;
        return newBundle.SortOrder < previousBundle.SortOrder ? newBundle : previousBundle;
    }

    /// <summary>Chooses both again, from the offers that are here.</summary>
    public void ForceUpdateBundles()
    {
        IList<Bundle>? chests = null;
        if (TryGetBundlesByCategory(ShopCategory.Chests, ref chests))
            UpdateBundleList(chests);

        TryGetBundlesByCategory(ShopCategory.Lumerac, ref _lumeracBundles);
        TryGetBundlesByCategory(ShopCategory.Resources_DRP, ref _resourcesDrpBundles);
        SaleChest = null;
        UpdateOnSaleBundles(_resourcesDrpBundles, true);
        if (SaleChest != null)
            return;

        _plcBundles = null;
        if (TryGetPLCBundles(ref _plcBundles))
            UpdateOnSaleBundles(_plcBundles, false);
        if (SaleChest == null)
            UpdateOnSaleBundles(_lumeracBundles, false);
    }

    void OnBundleListReadyEvent(ShopCategory category, IList<Bundle>? bundleList)
    {
        // The list belongs to whoever tells of it.
        if (category == ShopCategory.Lumerac)
            _lumeracBundles = bundleList?.ToList();
        else if (category == ShopCategory.Resources_DRP)
            _resourcesDrpBundles = bundleList?.ToList();
        if (bundleList == null)
            return;

        if (_awaitsPack && category == ShopCategory.Resources_DRP)
            RemindOfPacks(bundleList);
        // What is cheaper elsewhere isn't in the shop, where the sign leads.
        if (_shopCategories.GetBundleGroupForCategory(category) != BundleGroupConfig.InvalidGroup)
            UpdateOnSaleBundles(bundleList, category == ShopCategory.Resources_DRP);
        if (category == ShopCategory.Chests)
            UpdateBundleList(bundleList);
        OnBundleListChanged.Raise();
    }

    /// <summary>The first free crate that is ready, else the one that is soonest.</summary>
    void UpdateBundleList(IList<Bundle>? bundleList)
    {
        if (bundleList == null)
            return;

        IsPromotionChestAvailable = false;
        foreach (var bundle in bundleList)
        {
            if (bundle.BundleType == BundleType.Loot || !IsFreeBundle(bundle))
                continue;

            if (bundle.CurrentState == BundleState.Ready)
            {
                (PromotionChest, IsPromotionChestAvailable) = (bundle, true);
                return;
            }

            if (bundle.CurrentState == BundleState.Unavailable && (PromotionChest == null || IsSooner(bundle, PromotionChest)))
                PromotionChest = bundle;
        }
    }

    static bool IsSooner(Bundle bundle, Bundle current)
    {
        if (bundle.ExpiryTimerData is { } expiry && current.ExpiryTimerData is { } currentExpiry)
        {
            if (expiry.RemainingTime < currentExpiry.RemainingTime)
                return true;
        }
        else if (bundle.CooldownTimerData == null || current.CooldownTimerData == null)
        {
            return true;
        }

        return bundle.CooldownTimerData is { } cooldown && current.CooldownTimerData is { } currentCooldown && cooldown.RemainingTime < currentCooldown.RemainingTime;
    }

    void UpdateOnSaleBundles(IList<Bundle>? bundles, bool isDrp)
    {
        foreach (var bundle in bundles ?? [])
        {
            if (!IsOnSale(bundle, isDrp))
                continue;

            if (SaleChest == null)
            {
                SaleChest = bundle;
                continue;
            }

            SaleChest = CompareBundle(SaleChest, bundle);
            if (bundle.Category == SaleChest.Category && bundle.ExpiryTimerData is { } expiry && SaleChest.ExpiryTimerData is { } current && expiry.RemainingTime < current.RemainingTime)
                SaleChest = bundle;
        }
    }

    static bool IsOnSale(Bundle bundle, bool isDrp)
    {
        var (expiry, cooldown) = (bundle.ExpiryTimerData, bundle.CooldownTimerData);
        return bundle.Amount != 0 && (bundle.IsPlayerlifecycle || isDrp || bundle.IsSpecial && expiry != null)
            && (expiry == null || expiry.RemainingTime > TimeSpan.Zero)
            && (cooldown == null || cooldown.RemainingTime <= TimeSpan.Zero)
            && (!isDrp || bundle.Tokens == null || bundle.Tokens.CanAfford);
    }

    static bool IsDailyPack(Bundle bundle) => bundle.Category == ShopCategory.Resources_DRP.Key;

    void OnPurchaseCompletedEvent(Bundle bundle)
    {
        if (!IsDailyPack(bundle) && bundle.Metadata is { SecondaryBundleId: 0 })
            return;
        if (LastNotificationSetTime() is > 0 and <= DailyRewardPackNotificationCooldown * 60)
            return;
        _awaitsPack = true;
    }

    /// <summary>How many seconds ago the player's last reminder was set; 0 for none, and less when the clock was ahead then.</summary>
    static double LastNotificationSetTime() =>
        DateTime.TryParse(UserPrefs.GetString(DailyRewardPackTimestampKey, addUserKey: true), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var last)
            ? (DeviceNow - last).TotalSeconds : 0;

    /// <summary>The order has moved the packs' next time: reminds the player then, unless they are gone by that time.</summary>
    void RemindOfPacks(IList<Bundle> packs)
    {
        _awaitsPack = false;
        foreach (var bundle in packs)
        {
            if (bundle.CooldownTimerData is not { } cooldown || bundle.ExpiryTimerData is { } expiry && expiry.DueTime < cooldown.DueTime)
                continue;

            var (identifier, category) = (bundle.BundleType.Key, unchecked((int)bundle.BundleId));
            Hub.PushNotificationManager.DequeueLocalNotification(identifier, category);
            UserPrefs.SetString(DailyRewardPackTimestampKey, DeviceNow.ToString("O", CultureInfo.InvariantCulture), addUserKey: true);
            var message = new LocaleTextContext(DailyRewardPackMessageKey, BundleDataLocaleSettings.ShopCategoryKey, [_userProfileServiceCache.Service?.GetLocalUserProfile()?.Name ?? ""]);
            Hub.PushNotificationManager.EnqueueLocalNotification(message, (int)(cooldown.DueTime - DateTimeUtils.UtcNow).TotalSeconds, identifier, category);
        }
    }
}
