using System.Collections.Generic;
using System.Linq;
using Flags = Vantro.Orvex.Missions.MissionContext.DirtyFlagsConsts;

namespace Vantro.Orvex.Missions;

/// <summary>The round of the day above its goals: how long it lasts, and what its points bring.</summary>
public class MissionDailyViewController : ViewController<MissionContext>, IDataContextProvider
{
    static readonly int DailyMissionsAvailable = NameHash.Of("DailyMissionsAvailable");

    [Stored] TimerWidget _remainingTime;
    [Stored] BaseListContainer _scrollerMilestones;
    [Stored] SimpleProgressBarWidget _progressBar;
    [Stored] TextLocalizer _title;
    [Stored] Animator _animator;
    [Stored] BaseListContainer _goals;
    [Stored] MissionsLocaleSettings _localeSettings;

    /// <summary>Whoever hands out the goals.</summary>
    [Stored] AssetPictureComposer _host;
    [Stored] TextLocalizer _comment;

    readonly List<IMissionObjective> _objectives = [];

    /// <summary>Stands behind the last milestone, where the next day begins.</summary>
    EventReward? _dummyObjective;

    bool _needsPicture;

    enum MissionAvailable
    {
        Available, NoneAvailable, Completed
    }

    protected override void OnEnabled() => _needsPicture = true;

    protected override void OnUpdate()
    {
        if (!_needsPicture)
            return;
        _needsPicture = false;
        _host.Setup([new BackgroundAssetViewerConfig(-1), new ActorAssetViewerConfig(_localeSettings.DailyHost)], null);
    }

    protected override void OnDidBindCanvasContext()
    {
        SetupMilestoneObjectives();
        Hear(m_context.DirtyFlagsObservable, HandleReactiveEvent, Flags.VIEW | Flags.MISSION_LIST | Flags.EXPIRY_TIMER | Flags.DAILY_SCORE | Flags.DAILY_MILESTONES);
        HandleReactiveEvent(Flags.Everything);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _scrollerMilestones.ClearContents();
        _remainingTime.ReleaseDataContext();
        _progressBar.ReleaseDataContext();
        _objectives.Clear();
    }

    void HandleReactiveEvent(int flags)
    {
        if (m_context.CurrentListView != MissionListView.Daily)
            return;

        if ((flags & Flags.EXPIRY_TIMER) != 0)
            _remainingTime.Present(this, m_context.ExpiryTimer);
        if ((flags & (Flags.DAILY_MILESTONES | Flags.DAILY_SCORE)) != 0)
        {
            SetMilestonePoints();
            SetMilestoneList();
        }

        if ((flags & Flags.DAILY_SCORE) != 0)
            m_canvasController.RefreshAppearance(_goals.SceneObject);
        SetAnimations();
    }

    void SetupMilestoneObjectives()
    {
        if (_dummyObjective != null)
            return;
        _dummyObjective = new EventReward();
        _dummyObjective.EvaluateState(null, -1);
    }

    void SetMilestonePoints()
    {
        // The milestone's name comes with the event.
        if (m_context.DailyMilestone is { } milestone)
            _title.SetIdentifierParams(MissionsLocaleSettings.TextIdOf(milestone));
        _progressBar.Present(this, m_context.DailyMilestone);
    }

    /// <summary>The event has new tiers with each new score.</summary>
    void SetMilestoneList()
    {
        AddMilestoneObjectives();
        _scrollerMilestones.ClearAndGenerateContents(this, _objectives.ToList());
        if (!_scrollerMilestones.SupportsScrollPositionDriving)
            return;
        _scrollerMilestones.TrySetNormalisedPosition(1, 0, null);
        _scrollerMilestones.TrySetNormalisedPosition(0, 0, null);
    }

    void AddMilestoneObjectives()
    {
        _objectives.Clear();
        if (m_context.DailyMilestone is not { } milestone)
            return;
        _objectives.AddRange(milestone.Objectives);
        _objectives.Add(_dummyObjective!);
    }

    void SetAnimations()
    {
        var state = m_context.DailyMilestone == null ? MissionAvailable.NoneAvailable : m_context.Missions.All(static goal => goal.IsClosed) ? MissionAvailable.Completed : MissionAvailable.Available;
        _animator.SetIntegerSafe(DailyMissionsAvailable, (int)state);
        _comment.SetContext(state == MissionAvailable.NoneAvailable ? _localeSettings.MissionDailyUnavailable
            : m_context.DailyMilestone!.IsClaimable || m_context.Missions.Any(static goal => goal.IsClaimable) ? _localeSettings.MissionDailyClaim
            : state == MissionAvailable.Completed ? _localeSettings.MissionDailyCompleted
            : _localeSettings.MissionDailyOpen);
    }
}
