using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>A season as a way with a prize on either side: the lower ones are for everybody, the upper ones for whoever has the season's warrant.</summary>
public class BattlePassViewController : ViewController<BattlePassSectionContext>, IDataContextProvider
{
    enum AnimationState
    {
        PremiumLocked, PremiumUnlocked, AllMilestonesComplete, AllMilestonesCompletePassLocked
    }

    const float SecondsUntilLeave = 0.2f;

    static readonly int State = NameHash.Of("state");
    static readonly int UnlockReveal = NameHash.Of("UnlockReveal");

    [Stored] TextLocalizer _titleText;
    [Stored] TextLocalizer _seasonName;
    [Stored] TextLocalizer _howToScoreText;
    [Stored] ImageSelector _backgroundImage;
    [Stored] TimerWidget _seasonEndTimer;
    [Stored] TextLocalizer _milestoneProgressText;
    [Stored] TextLocalizer _pointsToMilestoneText;
    [Stored] ProgressBarWidget _progressBar;
    [Stored] ImageSelector _pointsResourceImage;
    [Stored] ImageSelector[] _unlockResourceImages = [];
    [Stored] TextLocalizer[] _unlockResourceNames = [];
    [Stored] SmartScrollerBase _milestoneList;
    [Stored] BattleRewardContainerWidget _chaseRewards;

    /// <summary>Leads to where the warrant is sold.</summary>
    [Stored] GenericButtonWidget _unlockButton;
    [Stored] TooltipTrigger _unlockResourceTooltip;
    [Stored] Animator _animator;

    int _listedSteps;

    static TournamentLocaleSettings Texts => TournamentLocaleSettings.SharedSettings;

    BattlePassEvents Season => m_context.BattlePass;

    protected override void OnCreated()
    {
        base.OnCreated();
        _unlockButton.SubscribeToOnClick(GoToUnlock);
    }

    protected override void OnDidBindCanvasContext() => Hear(Season.DirtyFlagsObservable, OnSeasonChanged);

    protected override void AboutToShow()
    {
        if (Season.FreeEvent == null)
        {
            StartRoutine(Leave());
            return;
        }

        Hear(ref TournamentStaticEvents.OnScoreChangedEvent, OnScoreChanged);
        Hear(ref TournamentStaticEvents.OnClaimedTournamentRewardEvent, OnClaimed);
        Hear(ref TournamentStaticEvents.OnDiscardedTournamentsEvent, OnTournamentsDiscarded);
        ShowHead();
        Refresh();
        StartRoutine(ScrollToCurrentMilestone());
        if (!m_context.TriggerUnlockReveal)
            return;
        _animator.SetTriggerSafe(UnlockReveal);
        TournamentManager.Instance.SetUnlockRevealFlag(false);
    }

    protected override void AboutToHide()
    {
        StopAllRoutines();
        _seasonEndTimer.ReleaseDataContext();
        _progressBar.ReleaseDataContext();
        _chaseRewards.ReleaseDataContext();
        _milestoneList.ClearContents();
        _listedSteps = 0;
    }

    public void Refresh()
    {
        if (Season is not { FreeEvent: { } free, PremiumEvent: { } premium })
            return;

        m_context.UpdateRewards();
        var (hasPass, isComplete) = (Season.HasPremiumBattlePass(), premium.PointsRemainingToCompleteAllMilestones <= 0);
        _animator.SetIntegerSafe(State, (int)(hasPass ? isComplete ? AnimationState.AllMilestonesComplete : AnimationState.PremiumUnlocked
            : isComplete ? AnimationState.AllMilestonesCompletePassLocked : AnimationState.PremiumLocked));

        var steps = m_context.RewardContexts;
        if (_listedSteps == steps.Count)
        {
            for (var i = 0; i < steps.Count; i++)
                _milestoneList.UpdateAndRebindDataAtIndex(i, steps[i]);
        }
        else
        {
            _milestoneList.ClearAndGenerateContents(this, steps.ToList());
            _listedSteps = steps.Count;
        }

        _chaseRewards.Present(this, m_context.ChaseRewardContext);
        var way = ((ITournament)free).GetWayToNextMilestone();
        _milestoneProgressText.SetContext(new LocaleTextContext(Texts.SharedMilestoneProgressTextContext) { TextParameters = [free.PointsAccumulated, (long)way.MaxValue] });
        _pointsToMilestoneText.SetContext(isComplete ? Texts.AllMilestoneCompletedLocale
            : new LocaleTextContext(Texts.BattlePassPointsToMilestoneTextContext) { TextParameters = [steps.Count(static step => step.FreeTierRewards is { HasClaimed: false, IsClaimable: false })] });
        _progressBar.Present(this, way);
        canvasController.RefreshAppearance();
    }

    void ShowHead()
    {
        if (Season.FreeEvent is not { } free)
            return;

        _titleText.SetContext(Texts.GetBattlePassTypeTitleTextContext(Season.Type));
        _seasonName.SetContext(new LocaleTextContext(Texts.EventNameLocale) { IdentifierParameters = [free.ConfigId] });
        var about = new LocaleTextContext(Texts.ShortDescriptionLocale) { IdentifierParameters = [free.ConfigId] };
        _howToScoreText.SetContext(Client.Localization.LocaleUtilities.HasTranslation(about) ? about : Texts.BattlePassHowToEarnPointsTextContext);
        _backgroundImage.OverrideBaseIdentifier(Texts.GetEventIcon(free.MarketingImageId));
        _seasonEndTimer.Present(this, free.ExpiryTimer);
        if (Season.PointsResourceSpec?.IdRefs is { } points)
            _pointsResourceImage.SetIdentifierParams(points.ArtId);
        if (Season.UnlockResourceData?.Spec.IdRefs is { } unlock)
        {
            foreach (var image in _unlockResourceImages)
                image.SetIdentifierParams(unlock.ArtId);
            foreach (var name in _unlockResourceNames)
                name.SetIdentifierParams(unlock.LocaId);
        }

        _unlockResourceTooltip.Description = Texts.GetBattlePassTypeUnlockResourceTooltipTextContext(Season.Type);
    }

    /// <summary>Nobody is left before an empty screen.</summary>
    static IEnumerator Leave()
    {
        do
            yield return SecondsUntilLeave;
        while (Sections.IsSectionChangeInProgress);
        SectionManager.GoBack(force: true);
    }

    /// <summary>Scrolls to the last step at which something waits. The list has its size from the next frame on, and a long way there would have to be watched.</summary>
    IEnumerator ScrollToCurrentMilestone()
    {
        yield return null;
        var steps = m_context.RewardContexts.ToList();
        var waiting = steps.FindLastIndex(static step => step.FreeTierRewards.IsClaimable || step is { HasPremiumBattlePass: true, PremiumTierRewards.IsClaimable: true });
        var current = waiting >= 0 ? waiting : steps.FindIndex(static step => !step.FreeTierRewards.HasClaimed);
        if (current > 0)
            _milestoneList.TryScrollToIndex(current, 0.5f, 0.5f, 0, null);
    }

    /// <summary>Opens the offer of the warrant, or the shelf on which it will lie.</summary>
    void GoToUnlock()
    {
        var warrant = Season.UnlockResourceData?.ID.ToString(CultureInfo.InvariantCulture);
        var offer = ShopSceneManager.Instance.GetBundlesFromCache(ShopCategory.Events)?.FirstOrDefault(bundle => bundle.Content?.Static?.Items.Any(item => item.Id == warrant) == true);
        if (offer != null)
            SectionID.Shop_Showcase.Enter(offer);
        else
            SectionID.Tournament_Group_Selection.Enter((int)TournamentViewTabs.Store);
    }

    void OnSeasonChanged(int flags)
    {
        if (IsActiveAndEnabled)
            Refresh();
    }

    void OnScoreChanged(IList<ITournament> tournaments)
    {
        if (tournaments.Any(tournament => Season.HasEvent(tournament.EventId)))
            Refresh();
    }

    void OnClaimed(long tournament)
    {
        if (Season.HasEvent(tournament))
            Refresh();
    }

    void OnTournamentsDiscarded(IList<long> tournaments)
    {
        if (Season.FreeEvent == null || tournaments.Any(Season.HasEvent))
            SectionManager.GoBack();
    }
}
