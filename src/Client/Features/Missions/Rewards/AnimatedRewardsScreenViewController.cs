using Vantro.Orvex.SharedFeatures;
using Flags = Vantro.Orvex.SharedFeatures.GenericRewardContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Missions;

/// <summary>Stays until the server has paid. When that fails it says so, and the next press leaves it: the rewards wait where they were earned.</summary>
public class AnimatedRewardsScreenViewController : GenericRewardsScreenViewController
{
    protected override void AboutToHide()
    {
        if (m_context != null)
            m_context.DirtyFlagsObservable.Unsubscribe(OnClaimChanged);
        base.AboutToHide();
    }

    protected override void OnCollectClicked()
    {
        if (m_context == null || IsLoading)
            return;

        if (!m_context.IsClaimable)
        {
            Close();
            return;
        }

        m_context.DirtyFlagsObservable.Subscribe(OnClaimChanged, Flags.FETCH_STATUS | Flags.CLAIM_STATUS);
        m_context.Owner!.TriggerClaim();
    }

    void OnClaimChanged(int flags)
    {
        if (m_context is { IsClaimed: true } && !IsLoading)
            Close();
    }
}
