using System.Collections.Generic;

namespace Vantro.Orvex.Missions;

/// <summary>What the points of the day bring at one milestone. The one behind the last stands for the next day.</summary>
public class MissionDailyMilestoneWidget : Widget<ITournamentTier>, IDataContextProvider
{
    static readonly int State = NameHash.Of("State");
    static readonly int IsLastElement = NameHash.Of("IsLastElement");

    [Stored] GenericButtonWidget _button;
    [Stored] GenericButtonWidget _previewRewardButton;
    [Stored] Animator _animator;
    [Stored(Optional = true)] SimpleProgressBarWidget? _progressBar;
    [Stored] TextLocalizer _requiredPoints;
    [Stored] MissionsLocaleSettings _missionLocale;
    [Stored] MissionRewardsWidget _milestoneRewards;
    [Stored] TooltipTrigger _tooltipTrigger;

    /// <summary>What stands above all that the milestone brings.</summary>
    [Stored] GenericRewardContext _preview;

    List<InventoryItem>? _filteredRewards;

    /// <summary>Shown by the animator.</summary>
    enum MissionDailyMilestoneState
    {
        InsufficientLevel, CollectPreviousReward, NextMilestoneItem, NextReadyToCollect, NextReadyToCollected
    }

    protected override void OnDidBindContext()
    {
        OnClick(_button, OnClaimRewardsButtonPressed);
        OnClick(_previewRewardButton, OnShowRewardsButtonPressed);
        (_tooltipTrigger.IsInteractable, _tooltipTrigger.Enabled) = (false, false);
        if (_progressBar != null && m_context.Progress is { } progress)
            _progressBar.BindDataContext(this, progress);
    }

    protected override void OnAboutToReleaseContext()
    {
        m_context.UpdateIsLastTier(false);
        _filteredRewards = null;
        _milestoneRewards.ReleaseDataContext();
        _progressBar.Drop();
        _animator.SetIntegerSafe(State, 0);
    }

    protected override void SetWidgetData()
    {
        SetAnimations();
        _requiredPoints.SetTextParameters(m_context.HighScore);
        _tooltipTrigger.Description = _missionLocale.MissionDailyTooltipLocked;
        _tooltipTrigger.Enabled = _tooltipTrigger.IsInteractable = m_context.CurrentState == TournamentTierState.InsufficientLevel;
        SetMilestoneRewards();
        if (_progressBar != null)
            _progressBar.RefreshAppearance();
    }

    void SetAnimations()
    {
        _animator.SetBoolSafe(IsLastElement, m_context.IsLastTier);
        _animator.SetIntegerSafe(State, (int)(m_context.CurrentState switch
        {
            TournamentTierState.Inactive => MissionDailyMilestoneState.CollectPreviousReward,
            TournamentTierState.Active => MissionDailyMilestoneState.NextMilestoneItem,
            TournamentTierState.ReadyToCollect => MissionDailyMilestoneState.NextReadyToCollect,
            TournamentTierState.Complete => MissionDailyMilestoneState.NextReadyToCollected,
            _ => MissionDailyMilestoneState.InsufficientLevel
        }));
    }

    void SetMilestoneRewards() => _milestoneRewards.BindDataContext(null, m_context);

    void OnShowRewardsButtonPressed()
    {
        if (m_context.CurrentState is TournamentTierState.Complete or TournamentTierState.InsufficientLevel)
            return;
        _filteredRewards ??= new List<InventoryItem>(InventoryItem.MaxFilterListCapacity);
        InventoryItem.GetItemsExcludingFilter(m_context.GetRewards(RewardTypes.All), ShowInInventoryRule.Hidden, ref _filteredRewards);
        _preview.DescriptionContext = new LocaleTextContext(_missionLocale.MissionMilestonesPoints) { TextParameters = [m_context.HighScore] };
        _preview.SetRewardItems([.. _filteredRewards]);
        Popups.ShowRewardsPreview(_preview);
    }

    /// <summary>The server pays all that were reached.</summary>
    void OnClaimRewardsButtonPressed()
    {
        if (m_context.Owner is not { } owner)
            return;
        m_context.HasClaimed = true;
        TournamentManager.Instance.ClaimRewardsWithPopup(owner);
        RefreshAppearance();
    }
}
