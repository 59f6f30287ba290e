/*
 * Adds a picture, rewards and a preview to what the base class shows of a stage. Binding hooks up
 * the buttons, and SetWidgetData fills in the rest after the base has done its part. The optional
 * parts may be missing from a layout, so they are tested before use.
 */
namespace Vantro.Orvex.Minigames;

/// <summary>A stage with its picture and what its first victory brings.</summary>
public class MinigameStageWidget : MinigameStageWidgetBase
{
    /// <summary>The last tier holds the prize.</summary>
    const int RewardTier = 2;

    [Stored] ImageSelector _picture;
    [Stored(Optional = true)] MissionRewardsWidget? _rewards;
    [Stored(Optional = true)] Button? _previewButton;
    [Stored(Optional = true)] Button? _selectionButton;
    [Stored(Optional = true)] TextLocalizer? _threeStars;

    protected override void OnDidBindContext()
    {
        // The base hooks up the play button here; without this call it would do nothing.
        base.OnDidBindContext();
        OnClick(_previewButton, OnPreviewClicked);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_rewards != null)
            _rewards.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var stage = m_context.Stage;
        _picture.OverrideBaseIdentifier(TournamentLocaleSettings.SharedSettings.GetEventIcon(stage.MarketingImageId));
        if (_rewards != null && stage.AreRewardsValid())
        {
            // The rewards bound earlier are released before the new ones come. The check above
            // comes first because the third tier is read by its index.
            _rewards.ReleaseDataContext();
            _rewards.BindDataContext(this as IDataContextProvider, stage.Tiers[RewardTier]);
        }

        if (_selectionButton != null)
            _selectionButton.Interactable = !stage.Locked;
        if (_threeStars != null && stage.GameplayConfig is { } rules)
            _threeStars.SetTextParameters((int)rules.ThreeStarRequirement);
    }

    void OnPreviewClicked()
    {
        // Without valid rewards a press does nothing.
        if (m_context.Stage.AreRewardsValid())
            TournamentManager.Instance.ShowRewardsPreview(_localeSettings.RewardsTitle, null, null, m_context.Stage.GetStageRewards());
    }
}
