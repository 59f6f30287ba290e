using System.Collections;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>The card of a ladder: how far the player is on it and what comes next, or what it takes to open it.</summary>
public class ChallengeSelectionItemWidget : Widget<ChallengeSelectionItemContext>, IDataContextProvider
{
    static readonly int Locked = NameHash.Of("Locked");
    static readonly int MilestoneInProgress = NameHash.Of("MilestoneInProgress");
    static readonly int MilestoneCollectable = NameHash.Of("MilestoneCollectable");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _challengeTitleTextLocalizer;
    [Stored] ImageSelector _art;

    /// <summary>A painting of the ladder.</summary>
    [Stored] ImageSelector _place;
    [Stored] TextLocalizer _milestoneLabel;
    [Stored] BaseListContainer _rewards;
    [Stored] SimpleProgressBarWidget _challengeLadderRatingProgressBarWidget;
    [Stored] Button _mainChallengeButton;
    [Stored] ActionElementWidget _unlockActionWidget;

    /// <summary>Around the button that opens a ladder.</summary>
    [Stored] CanvasGroup _unlock;
    [Stored] TextLocalizer _news;
    [Stored] ChallengeLocaleSettings _challengeLocaleSettings;

    protected override void OnCreated() => _mainChallengeButton.Clicked.Add(ChallengeCardClicked);

    protected override void OnDidBindContext()
    {
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        _mainChallengeButton.Interactable = m_context.IsUnlocked;
        _challengeTitleTextLocalizer.SetIdentifierParams(m_context.TitleLocalId);
        _art.SetIdentifierParams(m_context.ArtId);
        _place.SetIdentifierParams(m_context.ArtId);
        _milestoneLabel.SetContext(m_context.IsCurrentRewardClaimable ? _challengeLocaleSettings.MilestoneClaimableLabel : _challengeLocaleSettings.NextMilestoneLabel);
        if (m_context.EntitySlot?.ChallengeLadderSlotParams is { } terms)
        {
            var cap = m_context.LadderSpec?.RatingCap ?? 0;
            _challengeLadderRatingProgressBarWidget.BindDataContext(this, new ProgressData(System.Math.Clamp(terms.PowerDifficulty, 0, cap), 0, cap));
            _rewards.ClearAndGenerateContents(this, m_context.MilestoneRewards?.ToList() ?? []);
        }
        else if (m_context.ResearchProject is { } project)
        {
            Hear(ref SemaphoreManager.SemaphoreReleasedEvent, OnSemaphoreReleased);
            Hear(ref SemaphoreManager.SemaphoreActivatedEvent, OnLock);
            Hear(ref SemaphoreManager.SemaphoreReleasedEvent, OnLock);
            OnLock(ChallengeManager.UnlockChallengeLadderSemaphoreCategory, 0);
            _unlockActionWidget.BindDataContext(DataProvider, project);
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        _unlockActionWidget.ReleaseDataContext();
        _challengeLadderRatingProgressBarWidget.ReleaseDataContext();
        _rewards.ClearContents();
    }

    protected override void SetWidgetData()
    {
        _animator.SetBoolSafe(Locked, !m_context.IsUnlocked);
        _animator.SetBoolSafe(MilestoneInProgress, m_context.MilestoneRewards != null);
        _animator.SetBoolSafe(MilestoneCollectable, m_context.IsCurrentRewardClaimable);
        var news = m_context.EntitySlot is { } slot
            ? new[] { NewFlagType.ChallengeFailed, NewFlagType.ChallengeCompleted, NewFlagType.ChallengeMilestone }.Count(flag => flag.IsKnown(slot.Id)) : 0;
        _news.SceneObject.Transform.Parent!.SceneObject.SetActive(news > 0);
        _news.SetTextParameters(news);
        _challengeLadderRatingProgressBarWidget.RefreshAppearance();
        _unlockActionWidget.RefreshAppearance();
    }

    void ChallengeCardClicked()
    {
        if (m_context?.EntitySlot is { } ladder)
        {
            CarouselIndexPositionManager.Instance.AddCarouselIndexPosition(CarouselId.Challenges, Transform.SiblingIndex, true);
            SectionID.ChallengeLadder.Enter(ladder);
        }
        else
        {
            Debug.LogError("Can't open a locked challenge");
        }
    }

    void OnResourcesChanged(PlayerResources resources) => RefreshAppearance();

    void OnLock(int category, long id)
    {
        if (category == ChallengeManager.UnlockChallengeLadderSemaphoreCategory)
            _unlock.Interactable = !SemaphoreManager.IsActive(category);
    }

    /// <summary>The research is done: no other ladder is opened until this one is there.</summary>
    void OnSemaphoreReleased(int category, long id)
    {
        if (m_context?.ResearchProject is { IsMaxLevel: true } project && id == project.Id && category == project.GetCategoryHash(ActionType.Upgrade))
            StartRoutine(Wait());

        static IEnumerator Wait()
        {
            yield return null;
            SemaphoreManager.RaiseSemaphore(ChallengeManager.UnlockChallengeLadderSemaphoreCategory);
        }
    }
}
