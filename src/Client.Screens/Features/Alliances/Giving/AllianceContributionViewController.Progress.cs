using System.Collections.Generic;
using System.Linq;
using TreeStructure = Vantro.Orvex.Alliances.AlliancePerkListWidgetContext.TreeStructure;

namespace Vantro.Orvex.Alliances;

/// <summary>What the page shows, and how it changes when somebody has given something.</summary>
public partial class AllianceContributionViewController
{
    const float LadderTime = 0.8f;

    /// <summary>The level to which the ladder was scrolled last. Whoever looks at others stays there until the alliance rises.</summary>
    long _scrolledTo;

    void OnTabSelected(int index, object? source) => Show((TabOptions)index);

    void Show(TabOptions tab)
    {
        _currentTab = tab;
        var isRewards = tab == TabOptions.Rewards;
        _rewardsTabPanel.SetActive(isRewards);
        ShowGivers();
        _topContributorObject.SetActive(isRewards && HasContribution);
        _nextPerkText.SceneObject.SetActive(!isRewards && _profile.Level < Alliances.GetMaximumAllianceLevel());
        ScrollToCurrentPerk(0);
    }

    /// <summary>All members, as soon as one of them has given something.</summary>
    void ShowGivers()
    {
        _contributorsTabPanel.SetActive(_currentTab == TabOptions.Contribution && HasContribution);
        _noContributionBanner.SetActive(_currentTab == TabOptions.Contribution && !HasContribution);
    }

    void OnContributed(int flags)
    {
        FollowProgress();
        RefreshContributionPage();
    }

    void RefreshContributionPage()
    {
        _levelText.SetTextParameters(_profile.Level);
        if (Alliances.GetLevelDetail((int)_profile.Level + 1) is { } next)
            _nextPerkText.SetTextParameters(next.MemberCap);
        _contributorsMemberList.BindDataContext(this,
            new AllianceMemberListWidgetContext { Profile = _profile, Sort = AllianceMemberListWidget.SortCriteria.SortByContribution, IsContributionPage = true });
        _contributorsMemberList.RefreshAppearance();
        ShowTopContributor();
        _perkScroller.Refill(this, Ladder());
        ScrollToCurrentPerk(LadderTime);
        ShowGivers();
        InitialiseButtons();
    }

    /// <summary>What can be given changes with the level.</summary>
    void InitialiseButtons()
    {
        if (_profile.LevelSpec is not { AllowedContributions.Count: >= _numberOfAddPointsButtons } level || !AllianceSort.SortAllowedContribution(level, out var offers))
            return;

        foreach (var ((button, i), (resource, offer)) in _addAlliancePointsButtons.Select(static (button, i) => (button, i)).Zip(offers))
        {
            var price = _gifts[i] = new ResourceData(SpecManager.Instance.GetResourceSpec(resource), offer.Cost);
            button.OverrideTextContext(new LocaleTextContext(_addAlliancePointsText) { TextParameters = [offer.PointsGained] });
            button.OverrideResourceContext(price);
            button.OverrideLayout(ButtonLayoutType.LabelAndCost);
        }
    }

    void Give(ResourceData? price)
    {
        if (price == null)
            return;
        PlayerResourcesManager.Instance.TryGetOwnedResourceByID(price.Spec.Id, out var owned);
        RequestAction(null, ActionType.Help, 0, [new ResourceCostData(price, owned)], ActionBehaviour.Default, null);
    }

    void ShowTopContributor()
    {
        // The first one of those who gave most.
        if (_profile.MembersWithContribution.MaxBy(static member => member.Contributions) is not { } best)
            return;
        _topContributorName.SetTextParameters(best.Name);
        _topContributorFrameAndAvatarWidget.BindDataContext(this, new FrameAndAvatarContext(true, best.FrameItem, best.AvatarItem, CosmeticType.Unknown));
        _topContributorFrameAndAvatarWidget.RefreshAppearance();
    }

    /// <summary>All levels, the highest on top.</summary>
    List<AlliancePerkListWidgetContext> Ladder()
    {
        var top = Alliances.GetMaximumAllianceLevel();
        return [.. Enumerable.Range(1, top).Reverse().Where(static level => Alliances.GetLevelDetail(level) != null).Select(level => new AlliancePerkListWidgetContext
        {
            Level = level, LevelDetail = Alliances.GetLevelDetail(level)!, TreeDisplay = level == 1 ? TreeStructure.Root : level == top ? TreeStructure.Top : TreeStructure.Branch,
            IsCurrent = level == _profile.Level, IsComplete = level < _profile.Level
        })];
    }

    void ScrollToCurrentPerk(float time)
    {
        if (_currentTab != TabOptions.Rewards || _scrolledTo == _profile.Level)
            return;
        _scrolledTo = _profile.Level;
        _perkScroller.TryScrollToIndex(Alliances.GetMaximumAllianceLevel() - (int)_profile.Level, 0.5f, 0.5f, time, null);
    }

    void OnProgressChanged(int flags) => FollowProgress();

    void FollowProgress()
    {
        if (_localContributionProgressData == null || _profile.ContributionProgressData is not { } progress)
            return;

        if (_profile.Level == _previousContributionLevel)
        {
            if (_localContributionProgressData.Equals(progress))
                return;
            _progressAnimator.SetTrigger(_simpleProgressChange);
            Glide(progress);
        }
        else
        {
            LevelUp();
        }

        _previousContributionLevel = (int)_profile.Level;
        _levelText.SetTextParameters(_profile.Level);
    }

    /// <summary>The bar fills up first, then begins anew.</summary>
    void LevelUp()
    {
        _levelUpProgressBar.DidRefreshEvent -= OnBarFilled;
        _levelUpProgressBar.DidRefreshEvent += OnBarFilled;
        _localContributionProgressData!.CurrentValue = _localContributionProgressData.MaxValue;
        _localContributionProgressData.DirtyFlagsObservable.TriggerReactiveEvent();
        _progressAnimator.SetTrigger(_levelUpProgressChange);
        RefreshContributionPage();
        UIManager.Instance.ShowTransientBox(new LocaleTextContext("give_risen", "alliances") { TextParameters = [_profile.Level] });
        if (_isShowingLargeDonation)
            Hub.InventoryManager.UpdateResourceDonationPopup(_profile, this, showInstantly: false);
    }

    void OnBarFilled(IRefreshHandler bar)
    {
        _levelUpProgressBar.DidRefreshEvent -= OnBarFilled;
        if (_localContributionProgressData == null || _profile.ContributionProgressData is not { } progress)
            return;
        _localContributionProgressData.CurrentValue = 0;
        Glide(progress);
    }

    void Glide(IProgressData progress)
    {
        _localContributionProgressData!.SetValuesAndStorePrevious((float)progress.CurrentValue, (float)progress.MinValue, (float)progress.MaxValue);
        _localContributionProgressData.DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
