using System;
using Vantro.Client.Core;
using Vantro.Client.Lerping;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Promotions;

/// <summary>A place of the HUD for one offer of the shop: it can be had, or comes back after a while.</summary>
[Serializable]
public class PromotionElement : IReactiveObservable, ITickable
{
    public const int TARGET_ELEMENT = 1;
    public const int TARGET_STATE = 2;

    public enum PromotionElementType
    {
        Shop = 1, Sale
    }

    public enum PromotionTimerType
    {
        None, Expiry, Cooldown
    }

    [Stored] PromotionElementType _promotionElementType = PromotionElementType.Shop;
    [Stored] PromotionTimerType _promotionTimerType;
    [Stored] SectionID _section = SectionID.Shop_List;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public PromotionState State { get; private set; } = PromotionState.Unknown;
    public ITimerData? Timer { get; private set; }
    public Bundle? TargetBundle { get; private set; }
    public SectionID Section => _section;

    /// <summary>The shelf on which the offer lies.</summary>
    public BundleGroupConfig ShopConfig => TargetBundle == null ? BundleGroupConfig.InvalidGroup
        : new BundleGroupConfig((ShopCategory)TargetBundle.Category, CurrencyType.Virtual, TargetBundle.Category == ShopCategory.Chests.Key);

    /// <summary>False when it is there already.</summary>
    public bool SetBundle(Bundle? target)
    {
        if (Equals(TargetBundle, target))
            return false;

        TargetBundle = target;
        DirtyFlagsObservable.SetFlag(TARGET_ELEMENT);
        EvaluateState();
        return true;
    }

    /// <summary>Its timers come and go with what the player takes.</summary>
    public bool Tick(float deltaTime)
    {
        var hasChanged = EvaluateState();
        DirtyFlagsObservable.TriggerReactiveEvent();
        return hasChanged;
    }

    public bool EvaluateState()
    {
        var timer = _promotionTimerType switch
        {
            PromotionTimerType.Expiry => TargetBundle?.ExpiryTimerData,
            PromotionTimerType.Cooldown => TargetBundle?.CooldownTimerData,
            _ => null
        };
        var state = TargetBundle == null ? PromotionState.Hidden
            : _promotionElementType == PromotionElementType.Sale ? PromotionState.Ready
            : timer?.TimerState switch
            {
                TimerStates.Counting => PromotionState.Countdown,
                TimerStates.Complete when _promotionTimerType == PromotionTimerType.Expiry => PromotionState.Expired,
                _ => PromotionState.Collect
            };
        if (state == State && ReferenceEquals(timer, Timer))
            return false;

        (State, Timer) = (state, timer);
        DirtyFlagsObservable.SetFlag(TARGET_STATE);
        return true;
    }
}
