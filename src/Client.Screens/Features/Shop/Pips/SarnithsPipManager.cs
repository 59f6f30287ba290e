using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Notifications;

/// <summary>Packs of missions, by who asks for help. There are none without the module that receives them.</summary>
public class SarnithsPipManager() : ShopPipManager(ShopCategory.Sarnith)
{
    const float SecondsToFetch = 3;

    static readonly Dictionary<string, PipType> s_types = new()
    {
        ["sarnith_archive"] = PipType.SarnithArchive, ["sarnith_outlaws"] = PipType.SarnithOutlaws, ["sarnith_jxw"] = PipType.SarnithAshenra,
        ["sarnith_dunmara"] = PipType.SarnithDunmara, ["sarnith_wqj"] = PipType.SarnithBelvoran, ["sarnith_quenmar"] = PipType.SarnithQuenmar
    };

    CachedService<StarbaseService> _cachedStarbaseService;
    bool _isModuleBuilt;
    Routine? _pendingFetch;

    static PipManager Pips => Hub.PipManager;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref ModuleData.OnModuleUpgradedStatic, OnModuleUpgraded);
    }

    protected override void Clear()
    {
        Pips.PipScheduler.StopRoutine(_pendingFetch);
        (_isModuleBuilt, _pendingFetch) = (false, null);
    }

    public override void Refresh()
    {
        foreach (var type in s_types.Values)
            Pips.ClearPipCount(type);
        if (!IsSarnithModuleBuilt())
            return;

        foreach (var bucket in Offers.Where(static offer => offer.Metadata?.Bucket != null && offer.CanBePurchased()).Select(static offer => offer.Metadata.Bucket.TransId))
        {
            if (s_types.TryGetValue(bucket ?? "", out var type))
                Pips.AddPipCount(type);
            else if (!string.IsNullOrEmpty(bucket))
                Debug.LogError("Sarnith name ID not supported: " + bucket);
        }
    }

    protected override void OnGameSessionStarted()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        if (Offers.Count == 0)
            FetchBundlesDelayed();
    }

    /// <summary>Whoever buys something may have got a mission.</summary>
    protected override void OnPurchaseCompleted(Bundle offer)
    {
        if (IsOurs(offer))
            FetchBundles();
        else
            FetchBundlesDelayed();
    }

    protected override void OnFetchFailed(GSError? error)
    {
    }

    bool IsSarnithModuleBuilt() => _isModuleBuilt |= _cachedStarbaseService.Service?.GetBuiltModules().Contains(ModuleIDConsts.SarnithModuleID) == true;

    void OnModuleUpgraded(ModuleData module)
    {
        if (module.ModuleID != ModuleIDConsts.SarnithModuleID)
            return;
        ModuleData.OnModuleUpgradedStatic -= OnModuleUpgraded;
        _isModuleBuilt = true;
        FetchBundlesDelayed();
    }

    /// <summary>Several reasons in a row ask once.</summary>
    void FetchBundlesDelayed()
    {
        var scheduler = Pips.PipScheduler;
        scheduler.StopRoutine(_pendingFetch);
        _pendingFetch = scheduler.StartRoutine(FetchLater());
    }

    IEnumerator FetchLater()
    {
        for (var end = Clock.RealTime + SecondsToFetch; Clock.RealTime < end;)
            yield return null;
        if (IsSarnithModuleBuilt())
            FetchBundles();
    }
}
