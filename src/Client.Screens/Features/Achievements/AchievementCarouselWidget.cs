using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Tournaments;
using Vantro.Orvex.UI;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Achievements.Widgets;

/// <summary>A category of achievements: how many the player has, and the next one. A click opens it.</summary>
public class AchievementCarouselWidget : Widget<FieldTrainingCategory>
{
    [Stored] Button _tileButton = null!;
    [Stored] ImageSelector _iconImage = null!;
    [Stored] TextLocalizer _mainBucketText = null!;
    [Stored] TextLocalizer _bucketDescription = null!;
    [Stored] SimpleProgressBarWidget _bucketProgressBar = null!;

    /// <summary>The next one, if there is one.</summary>
    [Stored] SceneObject _next = null!;
    [Stored] TextLocalizer _nextTitle = null!;
    [Stored] TextLocalizer _nextDescription = null!;

    /// <summary>Something can be claimed.</summary>
    [Stored] SceneObject _news = null!;
    [Stored] SceneObject _done = null!;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _tileButton.Clicked.Add(OnButtonClicked);
    }

    protected override void OnDisabled()
    {
        _tileButton.Clicked.Remove(OnButtonClicked);
        base.OnDisabled();
    }

    protected override void OnDidBindContext() => _bucketProgressBar.BindDataContext(null, (object)new ProgressData(m_context.CompletedAchievements, m_context.Achievements.Count));
    protected override void OnAboutToReleaseContext() => _bucketProgressBar.Drop();

    protected override void SetWidgetData()
    {
        _iconImage.SetIdentifierParams(m_context.ArtId);
        _mainBucketText.SetIdentifierParams(m_context.TransId);
        _bucketDescription.SetIdentifierParams(m_context.TransId);
        _bucketProgressBar.RefreshAppearance();

        var next = m_context.Achievements.Find(static achievement => achievement.PointsRemainingToCompleteAllMilestones > 0);
        _next.SetActive(next != null);
        _nextTitle.SetIdentifierParams(next?.ConfigId ?? "");
        _nextDescription.SetIdentifierParams(next?.ConfigId ?? "");
        _news.SetActive(m_context.EventModel?.IsRewardClaimable == true || m_context.Achievements.Exists(static achievement => achievement.IsRewardClaimable));
        _done.SetActive(m_context.State is IAchievement.CategoryStates.Completed or IAchievement.CategoryStates.CompletedAndClaimed);
    }

    void OnButtonClicked()
    {
        AchievementStaticEvents.TriggerSelectedBucketEvent(m_context.TransId);
        Hub.SectionManager.TriggerSectionChange(SectionID.Achievement_List_Events, new SceneArgs { [TournamentSelectionSceneArguments.Key] = new TournamentSelectionSceneArguments(m_context.EventModel!.EventId) });
    }
}
