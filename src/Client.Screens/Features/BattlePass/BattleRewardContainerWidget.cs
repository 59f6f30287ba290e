/*
 * Decides how one season step looks. SetWidgetData hands each track's rewards to its own child
 * widget and reduces both tracks to a single State for the animator. StateOf makes that whole
 * decision from the step's context alone, so it can be asked without a widget, and
 * GetBattlePassAnimatorState applies it to the current context. The children are presented with
 * the context and released again just before it goes.
 */
namespace Vantro.Orvex.Tournaments;

/// <summary>A step of a season: its number, and a prize on either side of the way.</summary>
public class BattleRewardContainerWidget : Widget<BattleRewardContainerWidgetContext>, IDataContextProvider
{
    /// <summary>The values are those of the animator.</summary>
    public enum State
    {
        /// <summary>
        /// SetWidgetData casts these to int, so their order matters: the first is 0 and
        /// LockedFreeLockedPremiumNoPass is 7.
        /// </summary>
        UnlockedFreeUnlockedPremium, UnlockedFreeClaimedPremium, UnlockedFreeLockedPremium, ClaimedFreeUnlockedPremium, ClaimedFreeClaimedPremium, ClaimedFreeLockedPremium,
        LockedFreeLockedPremiumPass, LockedFreeLockedPremiumNoPass
    }

    static readonly int StateParameter = NameHash.Of("state");
    static readonly int Completed = NameHash.Of("completed");
    static readonly int IsChaseItem = NameHash.Of("isChaseItem");

    [Stored] BattleRewardWidget _freeRewardWidget;
    [Stored] BattleRewardWidget _premiumRewardWidget;
    [Stored] TextLocalizer _numberLabel;
    [Stored] Animator _animator;

    public State GetBattlePassAnimatorState() => StateOf(m_context);

    public static State StateOf(BattleRewardContainerWidgetContext step)
    {
        var (free, premium) = (step.FreeTierRewards, step.PremiumTierRewards);
        // The free track alone tells whether the step is reached. Until then the premium rewards
        // are not looked at, only whether the player has the pass.
        if (!free.HasClaimed && !free.IsClaimable)
            return step.HasPremiumBattlePass ? State.LockedFreeLockedPremiumPass : State.LockedFreeLockedPremiumNoPass;

        var (unlocked, claimed, locked) = free.HasClaimed ? (State.ClaimedFreeUnlockedPremium, State.ClaimedFreeClaimedPremium, State.ClaimedFreeLockedPremium)
            : (State.UnlockedFreeUnlockedPremium, State.UnlockedFreeClaimedPremium, State.UnlockedFreeLockedPremium);
        // A premium prize already claimed shows as claimed even without the pass, while a
        // claimable one needs the pass to show as unlocked. With the free prize claimed, premium
        // claimable and no pass, the result is ClaimedFreeLockedPremium.
        return premium is { HasClaimed: true } ? claimed : step.HasPremiumBattlePass && premium is { IsClaimable: true } ? unlocked : locked;
    }

    protected override void OnAboutToReleaseContext()
    {
        _freeRewardWidget.ReleaseDataContext();
        _premiumRewardWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        _freeRewardWidget.Present(this, m_context.FreeTierRewards);
        _premiumRewardWidget.Present(this, m_context.PremiumTierRewards);
        _numberLabel.SetTextParameters(m_context.SlotNumber + 1);
        _animator.SetIntegerSafe(StateParameter, (int)GetBattlePassAnimatorState());
        // The same test by which StateOf leaves the two locked states, so both parameters agree.
        _animator.SetBoolSafe(Completed, m_context.FreeTierRewards.HasClaimed || m_context.FreeTierRewards.IsClaimable);
        _animator.SetBoolSafe(IsChaseItem, m_context.IsChaseReward);
    }
}
