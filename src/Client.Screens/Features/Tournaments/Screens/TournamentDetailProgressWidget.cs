namespace Vantro.Orvex.Tournaments;

/// <summary>A step on the way through an event: how many points it takes, what it pays, and whether the player has been there.</summary>
public class TournamentDetailProgressWidget : TournamentRewardListWidget<TournamentDetailProgressWidgetContext>
{
    enum StepState
    {
        Ahead, Next, Reached, Claimed
    }

    static readonly int State = NameHash.Of("State");
    static readonly int IsFirst = NameHash.Of("IsFirst");

    [Stored] TextLocalizer _score;
    [Stored] ProgressBarWidget _way;
    [Stored] Animator _animator;

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _way.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        var tier = m_context.Tier;
        ShowRewards(tier);
        _score.SetTextParameters(tier.HighScore);
        _way.Present(this, tier.Progress);
        _animator.SetBoolSafe(IsFirst, m_context.TreeDisplay == TournamentDetailProgressWidgetContext.TreeStructure.Root);
        _animator.SetIntegerSafe(State, (int)(tier.HasClaimed ? StepState.Claimed : m_context.IsComplete ? StepState.Reached
            : tier.CurrentState == TournamentTierState.Active ? StepState.Next : StepState.Ahead));
    }
}
