using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>A station that lost a siege is being repaired. The player sees how long that takes, and can have it done at once.</summary>
public class StationRepairViewController : ViewController<EntityType>
{
    const int Resting = 0;
    const int Working = 1;
    const int OfAlliance = 2;

    [Stored] GenericButtonWidget _repairButton;
    [Stored] TimerWidget _timer;
    [Stored] TextLocalizer _jobCount;
    [Stored] Animator _animator;
    [Stored] GenericButtonContext _repairButtonContext = new();

    AnimatorParameterInfo _state;

    bool IsAlliance => m_context == EntityType.Alliance;
    IEnumerable<Job> Jobs => Hub.JobsManager.GetJobs(JobType.StarbaseRepair, IsAlliance);

    /// <summary>The one that takes longest: the station is whole when it ends.</summary>
    public Job? StationRepairJob => Jobs.MaxBy(static job => job.RemainingTime);
    public bool IsStarbaseRepairActive => StationRepairJob is { State: JobState.Active };

    protected override void OnCreated()
    {
        base.OnCreated();
        _state = new AnimatorParameterInfo(_animator, "State", true);
        _repairButton.SubscribeToOnClick(OnRepairClicked);
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(ref JobEvents.JobCreatedEvent, OnJobsChanged);
        Hear(ref JobEvents.JobDiscardedEvent, OnJobsChanged);
        RefreshAppearance();
    }

    protected override void AboutToShow() => _animator.SetParameter(_state, IsAlliance ? OfAlliance : IsStarbaseRepairActive ? Working : Resting);

    public void RefreshAppearance()
    {
        var job = StationRepairJob;
        _repairButtonContext.ResourceData = job?.GetInstantCost()?.Cost;
        _repairButtonContext.LayoutType = _repairButtonContext.ResourceData is { Amount: > 0 } ? ButtonLayoutType.LabelAndCost : ButtonLayoutType.LabelOnly;
        _repairButton.SetShown(job != null);
        _repairButton.BindDataContext(this, _repairButtonContext);
        _repairButton.OverrideResourceContext(_repairButtonContext.ResourceData);
        _repairButton.RefreshAppearance();
        _jobCount.SetTextParameters(Jobs.Count());
        if (job == null)
            _timer.ReleaseDataContext();
        else
            _timer.BindDataContext(this, job);
        _timer.RefreshAppearance();
    }

    void OnJobsChanged(IJob job)
    {
        if (job.Type != JobType.StarbaseRepair)
            return;
        if (Jobs.Any())
            RefreshAppearance();
        else
            canvasController.Hide();
    }

    void OnRepairClicked()
    {
        if (StationRepairJob is { IsAllianceJob: true } common)
            AllianceStarbaseManager.Instance.TryRepairAllianceStarbase(common);
        else
            StarbaseManager.Instance.TryRepairStarbase(StationRepairJob);
        canvasController.Hide();
    }
}
