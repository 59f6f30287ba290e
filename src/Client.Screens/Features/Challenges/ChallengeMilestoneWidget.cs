namespace Vantro.Orvex.Challenges;

/// <summary>What a milestone of a ladder brings, and the button for it.</summary>
public class ChallengeMilestoneWidget : Widget<ChallengeMilestoneContext>, IDataContextProvider
{
    static readonly int TreeStructure = NameHash.Of("TreeStructure");
    static readonly int State = NameHash.Of("State");
    static readonly int IsCurrent = NameHash.Of("IsCurrent");

    [Stored] Animator _animator;
    [Stored] BaseListContainer _rewards;
    [Stored] TextLocalizer _pointsText;
    [Stored] GenericButtonWidget _claimButton;

    /// <summary>Shows from close by what the milestone brings.</summary>
    [Stored] Button _rewardButton;
    [Stored] ChallengeLocaleSettings _challengeLocaleSettings;

    protected override void OnCreated()
    {
        _claimButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(ChallengeManager.ClaimMilestoneSemaphoreCategory, 0);
        _rewardButton.Clicked.Add(ShowRewards);
    }

    protected override void OnDidBindContext()
    {
        _rewards.ClearAndGenerateContents(this, m_context.Rewards.ToList());
        _pointsText.SetTextParameters(m_context.Threshold);
        var isHome = LocalPlayer.IsAtHome;
        if (isHome)
            OnClick(_claimButton, Claim);
        _claimButton.OverrideInteractable(isHome);
    }

    protected override void OnAboutToReleaseContext() => _rewards.ClearContents();

    protected override void SetWidgetData()
    {
        _animator.SetIntegerSafe(TreeStructure, (int)m_context.Node);
        _animator.SetIntegerSafe(State, (int)m_context.MilestoneState);
        _animator.SetBoolSafe(IsCurrent, m_context.IsCurrent);
    }

    void ShowRewards()
    {
        if (m_context is { Rewards.Count: > 0 } milestone)
            TournamentManager.Instance.ShowRewardsPreview(_challengeLocaleSettings.MilestoneTitle,
                new LocaleTextContext(_challengeLocaleSettings.MilestoneWords) { TextParameters = [milestone.Threshold] },
                _challengeLocaleSettings.MilestoneSeen, [.. milestone.Rewards]);
    }

    /// <summary>Busy until the ladder says that it is paid.</summary>
    void Claim()
    {
        SemaphoreManager.RaiseSemaphore(ChallengeManager.ClaimMilestoneSemaphoreCategory);
        ChallengeManager.Instance.ClaimChallengeMilestoneReward(m_context.SlotId, m_context.MilestoneIndex, new CallbackContainer<(long, int)>(null, Free, CallbackErrorHandling.HandleError),
            new CallbackContainer<bool>(static _ => Free(null), Free, CallbackErrorHandling.HandleError));
    }

    static void Free(GSError? error) => SemaphoreManager.ClearSemaphore(ChallengeManager.ClaimMilestoneSemaphoreCategory, 0, SemaphoreManager.Reason.Unspecified);
}
