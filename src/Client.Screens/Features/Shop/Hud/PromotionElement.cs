using System;

namespace Vantro.Orvex.Promotions;

/// <summary>A place of the HUD for one offer of the shop, or for one event: it can be had, comes back after a while, or ends.</summary>
[Serializable]
public class PromotionElement : IReactiveObservable, ITickable
{
    public const int TARGET_ELEMENT = 1;
    public const int TARGET_STATE = 2;

    public enum PromotionElementType
    {
        Tournament, Shop, Sale
    }

    public enum PromotionTimerType
    {
        None, Expiry, Cooldown,

        /// <summary>Counts until the offer ends, and when it doesn't, until the day does, by the clock of the server.</summary>
        TwentyFourHours
    }

    [Stored] PromotionElementType _promotionElementType = PromotionElementType.Shop;
    [Stored] PromotionTimerType _promotionTimerType;
    [Stored] SectionID _section = SectionID.Shop_List;

    TimerDataContext? _endOfDay;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public PromotionState State { get; private set; } = PromotionState.Unknown;
    public ITimerData? Timer { get; private set; }
    public Bundle? TargetBundle { get; private set; }
    public ITournament? TournamentEvent { get; private set; }

    /// <summary>Who takes part in the event.</summary>
    public TournamentSource TournamentSource { get; private set; }

    /// <summary>A press claims it.</summary>
    public bool HasEventReward { get; private set; }

    /// <summary>The way to all events stays, also while none of them is worth a sign.</summary>
    public bool IsAlwaysVisible { get; set; }
    public SectionID Section => _section;

    /// <summary>A picture that isn't part of the game stands for it.</summary>
    public bool HasCustomIcon => ServedPicture.IsFile(CustomIconImageID);
    public string CustomIconImageID => TargetBundle?.LiveOpsIconId ?? TournamentEvent?.LiveOpsIconId ?? "";

    /// <summary>The shelf on which the offer lies.</summary>
    public BundleGroupConfig ShopConfig => TargetBundle == null ? BundleGroupConfig.InvalidGroup
        : new BundleGroupConfig((ShopCategory)TargetBundle.Category, CurrencyType.Virtual, TargetBundle.Category == ShopCategory.Chests.Key);

    TimerDataContext EndOfDay()
    {
        var midnight = DateTimeUtils.UtcNow.Date.AddDays(1);
        return _endOfDay?.DueTime == midnight ? _endOfDay : _endOfDay = new TimerDataContext(midnight);
    }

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

    /// <inheritdoc cref="SetBundle"/>
    public bool SetTournament(ITournament? target, TournamentSource source, bool isClaimable)
    {
        var isNew = !ReferenceEquals(TournamentEvent, target) || HasEventReward != isClaimable;
        (TournamentEvent, TournamentSource, HasEventReward) = (target, source, isClaimable);
        if (isNew)
            DirtyFlagsObservable.SetFlag(TARGET_ELEMENT);
        EvaluateState();
        return isNew;
    }

    /// <summary>Runs the timers, which come and go with what the player takes.</summary>
    public bool Tick(float deltaTime)
    {
        var hasChanged = EvaluateState();
        DirtyFlagsObservable.TriggerReactiveEvent();
        return hasChanged;
    }

    public bool EvaluateState()
    {
        var timer = TournamentEvent != null ? TournamentEvent.RoundSchedule?.RemainingTime : _promotionTimerType switch
        {
            PromotionTimerType.Expiry => TargetBundle?.ExpiryTimerData,
            PromotionTimerType.Cooldown => TargetBundle?.CooldownTimerData,
            PromotionTimerType.TwentyFourHours when TargetBundle != null => TargetBundle.ExpiryTimerData is { RemainingTime.Ticks: > 0 } end ? end : EndOfDay(),
            _ => null
        };
        var state = TargetBundle == null && TournamentEvent == null ? IsAlwaysVisible ? PromotionState.Ready : PromotionState.Hidden
            : _promotionElementType == PromotionElementType.Sale ? PromotionState.Ready
            : HasEventReward ? PromotionState.Collect
            : TournamentEvent?.RoundSchedule?.IsCompleted() == true ? PromotionState.Expired
            : timer?.TimerState switch
            {
                TimerStates.Counting => PromotionState.Countdown,
                TimerStates.Complete when TournamentEvent != null || _promotionTimerType == PromotionTimerType.Expiry => PromotionState.Expired,
                _ => PromotionState.Collect
            };
        if (state == State && ReferenceEquals(timer, Timer))
            return false;

        (State, Timer) = (state, timer);
        DirtyFlagsObservable.SetFlag(TARGET_STATE);
        return true;
    }
}
