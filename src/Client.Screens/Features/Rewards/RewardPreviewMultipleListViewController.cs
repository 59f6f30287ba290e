namespace Vantro.Orvex.SharedFeatures;

/// <summary>Rewards in two lists: what is certain, and what may come on top.</summary>
public class RewardPreviewMultipleListViewController : GenericRewardsScreenViewController
{
    [Stored] BaseListContainer _secondRewardsList;
    [Stored(Optional = true)] TextLocalizer? _multiplierTitle;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        _secondRewardsList.ClearAndGenerateContents(this, m_context.SecondRewardList);
        if (_multiplierTitle != null)
            _multiplierTitle.SetTextParameters(m_context.RewardMultiplier);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        base.OnAboutToReleaseCanvasContext();
        _secondRewardsList.ClearContents();
    }
}
