using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Orvex.Alliances;

/// <summary>
/// Members give what they can spare, and the alliance grows. One tab shows who has given most since the last level, the other what the next ones bring.
/// </summary>
public partial class AllianceContributionViewController : AllianceSectionViewController<AllianceSectionContext>, IActionHandler
{
    enum TabOptions
    {
        Contribution, Rewards
    }

    const int _numberOfAddPointsButtons = 3;
    const int ContributionLock = (int)SectionID.Alliance_Contribution;
    const long ALLIANCE_CONTRIBUTION = 0;
    const int NoTimeout = -1;

    static readonly int _simpleProgressChange = NameHash.Of("SimpleProgressUpdate");
    static readonly int _levelUpProgressChange = NameHash.Of("LevelUpProgressUpdate");

    /// <summary>The buttons go from the smallest gift to the largest.</summary>
    [Stored] GenericButtonWidget[] _addAlliancePointsButtons = [];

    /// <summary>Gets the points that a gift brings.</summary>
    [Stored] LocaleTextContext _addAlliancePointsText = new();
    [Stored] GenericButtonWidget _largeDonationButton;
    [Stored] SimpleProgressBarWidget _levelUpProgressBar;
    [Stored] Animator _progressAnimator;
    [Stored] TextLocalizer _levelText;
    [Stored] TextLocalizer _nextPerkText;
    [Stored] ImageSelector _emblemImage;
    [Stored] TextLocalizer _topContributorName;
    [Stored] FrameAndAvatarWidget _topContributorFrameAndAvatarWidget;
    [Stored] SceneObject _topContributorObject;
    [Stored] TabBar _tabBar;
    [Stored] GenericButtonContext[] _tabOptions = [];
    [Stored] SceneObject _rewardsTabPanel;
    [Stored] SceneObject _contributorsTabPanel;
    [Stored] SceneObject _noContributionBanner;
    [Stored] AllianceMemberListWidget _contributorsMemberList;
    [Stored] SmartScroller _perkScroller;

    AllianceProfile _profile = null!;
    LerpableProgressData? _localContributionProgressData;
    TabOptions _currentTab;
    int _previousContributionLevel;
    bool _isShowingLargeDonation;

    /// <summary>What each of the buttons gives.</summary>
    readonly ResourceData?[] _gifts = new ResourceData?[_numberOfAddPointsButtons];
    Action[] _giving = [];

    bool HasContribution => _profile.MembersWithContribution.Count > 0;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _giving = [.. Enumerable.Range(0, _numberOfAddPointsButtons).Select<int, Action>(i => () => Give(_gifts[i]))];
    }

    protected override void AboutToShow()
    {
        _profile = CanvasContext.Profile!;
        _previousContributionLevel = (int)_profile.Level;
        _emblemImage.SetIdentifierParams(_profile.Emblem);
        Hear(CanvasContext.DirtyFlagsObservable, OnContributed, AllianceSectionContext.DirtyFlagsConsts.CONTRIBUTION_RESOURCES);
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, OnBankChanged);
        // Only who has seen the bank hears what comes into it.
        Alliances.RequestAllianceInventory();
        if (_profile.ContributionProgressData is { } progress)
        {
            _localContributionProgressData = new LerpableProgressData(progress);
            _localContributionProgressData.DirtyFlagsObservable.EnableImmediateMode = true;
            _levelUpProgressBar.BindDataContext(this, _localContributionProgressData);
            progress.DirtyFlagsObservable.Subscribe(OnProgressChanged);
        }

        _tabBar.ClearAndGenerateContents(this, _tabOptions);
        _tabBar.SelectElement((int)_currentTab);
        Hear(ref _tabBar.SelectedElementChangedEvent, OnTabSelected);
        OnClick(_largeDonationButton, ShowLargeDonation);
        foreach (var (button, give) in _addAlliancePointsButtons.Zip(_giving))
        {
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(ContributionLock, ALLIANCE_CONTRIBUTION);
            OnClick(button, give);
        }

        RefreshContributionPage();
        Show(_currentTab);
    }

    protected override void AboutToHide()
    {
        _profile.ContributionProgressData?.DirtyFlagsObservable.Unsubscribe(OnProgressChanged);
        _levelUpProgressBar.DidRefreshEvent -= OnBarFilled;
        _levelUpProgressBar.ReleaseDataContext();
        _contributorsMemberList.ReleaseDataContext();
        _topContributorFrameAndAvatarWidget.ReleaseDataContext();
        _perkScroller.ClearContents();
        _tabBar.ClearContents();
    }

    public ActionStatus GetGenericActionStatus(IActionData? target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Ready;

    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (costs is not [{ } gift, ..] || SemaphoreManager.IsActive(ContributionLock, ALLIANCE_CONTRIBUTION))
            return false;

        if (_profile.Level < Alliances.GetMaximumAllianceLevel())
            return Pay();

        Alliances.ShowMessagePopup(new LocaleTextContext(), Alliances.Texts.AllianceContributionMaxLevelWarningMessage, ButtonLayoutMode.YesNo,
            AllianceManager.YesNoCallback(() => Pay(), null));
        return false;

        bool Pay() => CostHelperUtility.Pay(costs, () => Contribute(gift.Cost));
    }

    void Contribute(ResourceData gift)
    {
        var waiting = ScreenManager.Await();
        SemaphoreManager.RaiseSemaphore(ContributionLock, ALLIANCE_CONTRIBUTION, NoTimeout);
        Alliances.ContributeResource(gift.Spec.Id, gift.Amount, new CallbackContainer<AllianceProfile>(_ => EndContribution(waiting), error =>
        {
            EndContribution(waiting);
            var texts = Alliances.Texts;
            AllianceManager.ShowFailure(error, () => Alliances.ShowMessagePopup(texts.ErrorTitleLocale, texts.AllianceTryContributeLaterContext, ButtonLayoutMode.Ok, null));
        }, CallbackErrorHandling.Ignore));
    }

    /// <summary>Others have given, too. With the level changes what can be given. The player asked for none of it, so a failure isn't told.</summary>
    void OnBankChanged() => Alliances.FetchAllianceProfile(_profile.Id, null, CallbackErrorHandling.LeaveToCaller);

    static void EndContribution(ScreenManager.Waiting waiting)
    {
        waiting.End();
        SemaphoreManager.ClearSemaphore(ContributionLock, ALLIANCE_CONTRIBUTION);
    }

    void ShowLargeDonation()
    {
        _isShowingLargeDonation = true;
        Hub.InventoryManager.ShowResourceDonationPopup(_profile, this, _ => _isShowingLargeDonation = false);
    }
}
