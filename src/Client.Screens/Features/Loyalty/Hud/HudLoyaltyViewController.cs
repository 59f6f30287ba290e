using System.Collections.Generic;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Loyalty;

/// <summary>The way to the loyalty screen. It shines while a gift waits there.</summary>
public class HudLoyaltyViewController : ViewController<HudLoyaltyContext>
{
    [Stored] Button _openButton;
    [Stored] TextLocalizer _tier;
    [Stored] SimpleProgressBarWidget _progress;
    [Stored] Animator _animator;

    /// <summary>All of it: a station that is too small doesn't know of loyalty yet.</summary>
    [Stored] SceneObject _container;

    AnimatorParameterInfo _hasBundlesToCollect;
    ModuleData? _operations;

    static LoyaltyManager Loyalty => LoyaltyManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _hasBundlesToCollect = new AnimatorParameterInfo(_animator, "HasBundlesToCollect", true);
    }

    protected override void OnEnabled() => OnClick(_openButton, Open);

    protected override void AboutToShow()
    {
        _operations ??= StarbaseManager.Instance.GetModuleData(ModuleIDConsts.OperationsModuleId);
        Hear(ref LoyaltyManager.LoyaltyTieredUpEvent, OnTieredUp);
        Hear(ref LoyaltyManager.LoyaltyTierBundlesUpdatedEvent, ShowGifts);
        Hear(ref ShopEvents.BundlesStateChangedEvent, OnStatesChanged);
        Hear(ref LoyaltyManager.LoyaltyPointsUpdatedEvent, ShowTier);
        Hear(ref ModuleData.OnModuleUpgradedStatic, OnModuleUpgraded);
        ShowTier();
        ShowGifts();
        ShowIfUnlocked();
    }

    protected override void AboutToHide() => _progress.ReleaseDataContext();

    static void Open() => SectionID.Loyalty.Enter();

    void OnTieredUp(int tier)
    {
        ShowTier();
        ShowGifts();
    }

    /// <summary>The gift of the day comes back by itself.</summary>
    void OnStatesChanged(List<Bundle> offers)
    {
        if (offers.Exists(static offer => offer?.Category == ShopCategory.Loyalty.Key))
            ShowGifts();
    }

    void OnModuleUpgraded(ModuleData module) => ShowIfUnlocked();

    void ShowTier()
    {
        CanvasContext.UpdateContext();
        _tier.SetTextParameters(CanvasContext.CurrentTier);
        _progress.BindDataContext(this, CanvasContext.TierProgressData);
        _progress.RefreshAppearance();
    }

    void ShowGifts() => _animator.SetParameter(_hasBundlesToCollect, Loyalty.HasBundlesToCollect || Loyalty.HasDailyLoyaltyBundle());

    void ShowIfUnlocked() => _container.SetActive(_operations != null && _operations.CurrentLevel >= Loyalty.MinPlayerLevel);
}
