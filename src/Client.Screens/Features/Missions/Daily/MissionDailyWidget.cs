using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Missions;

/// <summary>A goal of the day: what there is to do, how much of it is done, and what it brings.</summary>
public class MissionDailyWidget : Widget<ITournament>, IDataContextProvider
{
    static readonly int StateAnimatorHash = NameHash.Of("State");

    /// <summary>The points that the day's round asks for.</summary>
    [Stored(Optional = true)] TextLocalizer? _pointsRequired;
    [Stored] GenericButtonWidget _previewRewardButton;
    [Stored] MissionActionHelper _missionActionHelper = new();
    [Stored] protected Animator _animator;
    [Stored] TextLocalizer _title;
    [Stored] ImageSelector _icon;
    [Stored] SimpleProgressBarWidget _progress;
    [Stored] MissionRewardsWidget _rewards;

    /// <summary>What stands above all that the goal brings.</summary>
    [Stored] GenericRewardContext _preview;

    readonly BoxedLong _totalDailyPoints = new();
    object[]? _pointParameters;
    List<InventoryItem>? _filteredRewards;

    enum MissionsDailyWidgetButtonState
    {
        InProgressWithButton, ListItemTimed, ReadyForCollection, InProgressNoButton
    }

    protected override void OnDidBindContext()
    {
        if (m_context is not IMission goal)
            return;
        _missionActionHelper.BindDataContext(goal);
        _rewards.BindDataContext(this, goal);
        _progress.BindDataContext(this, (object)goal);
        OnClick(_previewRewardButton, OnShowRewardsButtonPressed);
    }

    protected override void OnAboutToReleaseContext()
    {
        _filteredRewards = null;
        _missionActionHelper.ReleaseDataContext();
        _rewards.ReleaseDataContext();
        _progress.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        if (m_context is not IMission goal)
            return;

        _title.SetIdentifierParams(MissionsLocaleSettings.TextIdOf(goal));
        _icon.SetIdentifierParams(m_context.PromotedIconId);
        _progress.RefreshAppearance();
        if (_pointsRequired != null)
        {
            _totalDailyPoints.LongValue = m_context.GetRewards(RewardTypes.DailyPoints)?.Sum(static points => points.Amount) ?? 0;
            _pointsRequired.SetTextParameters(_pointParameters ??= [_totalDailyPoints]);
        }

        _animator.SetIntegerSafe(StateAnimatorHash, (int)(!m_context.TryGetMainActionTarget(out var target, out var action) || target.GetActionStatus(action) != ActionStatus.Ready
            ? MissionsDailyWidgetButtonState.InProgressNoButton
            : goal.State == MissionState.ObjectivesComplete ? MissionsDailyWidgetButtonState.ReadyForCollection
            : MissionsDailyWidgetButtonState.InProgressWithButton));
    }

    void OnShowRewardsButtonPressed()
    {
        _filteredRewards ??= new List<InventoryItem>(InventoryItem.MaxFilterListCapacity);
        InventoryItem.GetItemsExcludingFilter(m_context.GetRewards(RewardTypes.Items), ShowInInventoryRule.Hidden, ref _filteredRewards);
        TournamentManager.Instance.ShowRewardsPreviewWithMilestonePoints(_preview.TitleContext, null, _preview.ButtonTextContext, _filteredRewards, _totalDailyPoints.LongValue);
    }
}
