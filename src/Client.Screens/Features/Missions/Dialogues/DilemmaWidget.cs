using System.Collections.Generic;

namespace Vantro.Orvex.Dialogue;

/// <summary>One answer to a question: what it says, who stands behind it, and what the mission pays then.</summary>
public class DilemmaWidget : Widget<DilemmaData.DilemmaContext>, IDataContextProvider
{
    [Stored] TextLocalizer _choiceText;
    [Stored] ImageSelector _factionImage;
    [Stored] MissionRewardsWidget _rewards;

    /// <summary>Tells all about the rewards.</summary>
    [Stored] GenericButtonWidget _openRewardsDetails;
    [Stored] GenericRewardContext _genericRewardContext;
    [Stored(Optional = true)] VisibilityController? _visibilityController;
    [Stored] Animator _animator;

    readonly BoxedLong _choiceId = new(-1);
    readonly BoxedLong _factionValue = new(-1);
    AnimatorParameterInfo _factionBackgroundParameter = new("Faction");
    List<InventoryItem>? _filteredRewards;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _factionBackgroundParameter.Rebind(_animator, true);
    }

    protected override void OnDidBindContext()
    {
        _choiceId.LongValue = m_context.Objective.IdRefs.LocaId;
        _factionValue.LongValue = m_context.FactionArtId;
        _rewards.BindDataContext(this, m_context);
        _choiceText.SetIdentifierParams(_choiceId);
        _factionImage.SetIdentifierParams(_factionValue);
        OnClick(_openRewardsDetails, OnOpenRewardsDetails);
    }

    protected override void OnAboutToReleaseContext()
    {
        _rewards.ReleaseDataContext();
        _filteredRewards = null;
        _choiceText.ClearIdentifierParams();
        _factionImage.ClearIdentifierParams();
    }

    protected override void SetWidgetData()
    {
        if (_visibilityController != null && !_visibilityController.IsShownOrShowing)
            _visibilityController.Show();
        if (_factionBackgroundParameter.IsPresent)
            _animator.SetParameter(_factionBackgroundParameter, (int)_factionValue.LongValue);
    }

    void OnOpenRewardsDetails()
    {
        if (m_context == null)
            return;

        _filteredRewards ??= new List<InventoryItem>(InventoryItem.MaxFilterListCapacity);
        InventoryItem.GetItemsExcludingFilter(m_context.GetRewards(RewardTypes.All), ShowInInventoryRule.Hidden, ref _filteredRewards);
        _genericRewardContext.SetRewardItems(_filteredRewards);
        (_genericRewardContext.HasFooter, _genericRewardContext.BottomButtonsActive, _genericRewardContext.ExitButtonActive) = (false, false, true);
        Popups.ShowRewardsPreview(_genericRewardContext);
    }
}
