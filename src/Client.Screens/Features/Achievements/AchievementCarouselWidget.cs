using System.Linq;

namespace Vantro.Orvex.Achievements.Widgets;

/// <summary>A category of achievements: how many the player has, and what comes next. A click opens it.</summary>
public class AchievementCarouselWidget : Widget<FieldTrainingCategory>
{
    const int MostNextOnes = 3;

    [Stored] Button _tileButton;
    [Stored] ServedPicture _iconImage;
    [Stored] TextLocalizer _mainBucketText;
    [Stored] TextLocalizer _bucketDescription;
    [Stored] SimpleProgressBarWidget _bucketProgressBar;

    /// <summary>Hides once there is none left.</summary>
    [Stored] SceneObject _next;
    [Stored] BaseListContainer _nextOnes;

    /// <summary>How many can be claimed.</summary>
    [Stored] TextLocalizer _news;
    [Stored] SceneObject _done;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        OnClick(_tileButton, OnButtonClicked);
    }

    protected override void OnDidBindContext() => _bucketProgressBar.BindDataContext(null, (object)new ProgressData(m_context.CompletedAchievements, m_context.Achievements.Count));

    protected override void OnAboutToReleaseContext()
    {
        _bucketProgressBar.Drop();
        _nextOnes.ClearContents();
    }

    protected override void SetWidgetData()
    {
        _iconImage.Show(m_context.ArtId, TournamentLocaleSettings.SharedSettings.GetEventIcon(m_context.EventModel?.MarketingImageId ?? ""));
        _mainBucketText.SetIdentifierParams(m_context.TransId);
        _bucketDescription.SetIdentifierParams(m_context.TransId);
        _bucketProgressBar.RefreshAppearance();

        var next = m_context.Achievements.Where(static achievement => achievement.PointsRemainingToCompleteAllMilestones > 0).Take(MostNextOnes).ToList();
        _next.SetActive(next.Count > 0);
        _nextOnes.ClearAndGenerateContents(null, next);
        var (id, manager) = (m_context.EventModel?.EventId ?? 0, TournamentManager.Instance);
        var claimable = manager.GetClaimableAchievementsCategoryByIdCount(id) + manager.GetClaimableMilestonesCategoryByIdCount(id);
        _news.SceneObject.Transform.Parent!.SceneObject.SetActive(claimable > 0);
        _news.SetTextParameters(claimable);
        _done.SetActive(m_context.State is IAchievement.CategoryStates.Completed or IAchievement.CategoryStates.CompletedAndClaimed);
    }

    void OnButtonClicked()
    {
        AchievementStaticEvents.TriggerSelectedBucketEvent(m_context.TransId);
        SectionID.Achievement_List_Events.Enter(new SceneArgs { [TournamentSelectionSceneArguments.Key] = new TournamentSelectionSceneArguments(m_context.EventModel!.EventId) });
    }
}
