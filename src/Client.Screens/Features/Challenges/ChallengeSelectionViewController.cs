using System;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Challenges;

/// <summary>The ladders to choose from.</summary>
public class ChallengeSelectionViewController : ViewController<ChallengesSelectionContext>, IDataContextProvider, IActionHandler
{
    /// <summary>What a player has won on all ladders.</summary>
    public const string CHALLENGE_STAT_ID = "de842c4ebe5f52e385fa80c3bcaff7b6466b9a90";

    static readonly int HasSlot = NameHash.Of("HasSlot");
    static readonly int InvadingKvK = NameHash.Of("InvadingKvK");
    static readonly int LoadingStatus = NameHash.Of("LoadingStatus");

    [Stored] Animator _animator;
    [Stored] BaseListContainer _challengeSelectionScroller;
    [Stored] GenericButtonWidget _infoButtonWidget;
    [Stored] GenericButtonWidget _gotoButtonWidget;
    [Stored] ChallengeLocaleSettings _challengeLocaleSettings;
    [Stored] GenericHudResourcesWidget _resourcesWidget;
    [Stored] ChallengeCommentSelector _challengeCommentSelector;
    [Stored] TextLocalizer _rankTextLocalizer;
    [Stored] Button _challengeRankLeaderboardButton;
    [Stored] ScrollRectSelector _place;

    PlayerStatsEntry? Rank => m_context.UserStats is { } stats ? stats.PrimaryStats.Concat(stats.SecondaryStats).FirstOrDefault(static entry => entry.StatId == CHALLENGE_STAT_ID) : null;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => target?.GetActionStatus(type) ?? ActionStatus.Disabled;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Hub.ResearchManager.RequestAction(target, type, index, behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Hub.ResearchManager.RequestAction(target, type, index, costs, behaviourMask, callback);

    protected override void OnDidBindCanvasContext()
    {
        OnClick(_infoButtonWidget, OnInfoClicked);
        OnClick(_gotoButtonWidget, GoToModule);
        _resourcesWidget.Present(this, m_context.ResourceList);
        Hear(m_context.DirtyFlagsObservable, OnContextChanged, ChallengesSelectionContext.DirtyFlagsConsts.REQUIRED_MODULE | ChallengesSelectionContext.DirtyFlagsConsts.FETCH_STATUS);
        Hear(m_context.UserStats?.DirtyFlagsObservable, OnStatsChanged);
        OnClick(_challengeRankLeaderboardButton, ViewLeaderboard);
        SetChallengeAscensionRankText();
        if (m_context.IsRequiredModuleBuilt && !IsAway)
        {
            Hear(ref _challengeSelectionScroller.OnDidBindAction, BringIntoSight);
            _challengeSelectionScroller.ClearAndGenerateContents(this, m_context.ChallengeSelectionItemContexts.ToList());
        }

        _challengeCommentSelector.SetState(ChallengeCommentState.ChallengeCommentStateType.LadderSelectionIdle);
        OnContextChanged(0);
    }

    protected override void AboutToShow()
    {
        if (m_context != null)
            OnContextChanged(0);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _resourcesWidget.ReleaseDataContext();
        _challengeSelectionScroller.ClearContents();
    }

    /// <summary>Whether the player is away: the ladders stay in the home galaxy.</summary>
    static bool IsAway => !LocalPlayer.IsAtHome;

    void OnContextChanged(int flags)
    {
        _animator.SetBoolSafe(HasSlot, m_context.IsRequiredModuleBuilt || IsAway);
        _animator.SetBoolSafe(InvadingKvK, IsAway);
        _animator.SetIntegerSafe(LoadingStatus, (int)m_context.LatestChallengeLadderSlotsFetchStatus);
    }

    void OnStatsChanged(int flags) => SetChallengeAscensionRankText();
    void ViewLeaderboard() => PlayerProfileManager.Instance.ViewLeaderboardForStat(Rank);

    /// <summary>Shows the way to those who have won most, once there is such a list.</summary>
    void SetChallengeAscensionRankText()
    {
        var rank = Rank;
        _challengeRankLeaderboardButton.SceneObject.SetActive(rank != null && LeaderboardManager.Instance.TryGetLeaderboard(PlayerProfileManager.LeaderboardOf(CHALLENGE_STAT_ID), out _));
        _rankTextLocalizer.SetTextParameters((long)(rank?.Value ?? 0));
    }

    /// <summary>Shows the ladder that was opened last, or else the highest that the player is on.</summary>
    void BringIntoSight(IDataContextReceiver card, int index)
    {
        var ladders = m_context.ChallengeSelectionItemContexts;
        if (!CarouselIndexPositionManager.Instance.TryGetCarouselIndexPosition(CarouselId.Challenges, out var wanted))
            wanted = Math.Max(0, ladders.FindLastIndex(static ladder => ladder.IsUnlocked));
        if (index == wanted && card is Behaviour { Transform: RectTransform place })
            _place.CenterOnElement(place);
    }

    void OnInfoClicked() => Popups.ShowInfoBox(new GenericInfoPopupContext { Title = _challengeLocaleSettings.AboutTitle, Narrative = _challengeLocaleSettings.About });
    static void GoToModule() => SectionID.Starbase_ModuleDetails.Enter(ModuleIDConsts.ChallengesBuildingId);
}
