using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>What the other members need help with, and for which own jobs the player can ask for it.</summary>
public class AllianceHelpViewController : AllianceSectionViewController<AllianceSectionContext>
{
    enum TabOptions
    {
        Request, AskForHelp
    }

    const int Few = 2;

    static readonly JobType[] _jobTypesOfInterest =
        [JobType.RepairFleet, JobType.StarbaseConstruction, JobType.Research, JobType.ShipConstruction, JobType.ShipRefit, JobType.ShipScrap];

    [Stored] BaseListContainer _requestsCarouselViewController;
    [Stored] BaseListContainer _askCarouselViewController;
    [Stored] TabBar _tabBar;
    [Stored] GenericButtonContext[] _tabOptions = [];
    [Stored] SceneObject _requestsTabPanel;
    [Stored] SceneObject _askTabPanel;
    [Stored] GenericButtonWidget _helpAllButton;
    [Stored] GenericButtonWidget _infoButton;

    /// <summary>Shown when nobody needs help.</summary>
    [Stored] SceneObject _noAllianceHelpContainer;

    /// <summary>Tells how help works, where the list leaves room for it.</summary>
    [Stored] SceneObject _fewJobs;

    /// <summary>The player has no work that others could help with.</summary>
    [Stored] SceneObject _noJobsNeedHelpContainer;
    [Stored] LocaleTextContext _helpInfoTitleContext = new();
    [Stored] LocaleTextContext _helpInfoDescriptionContext = new();

    readonly List<string> _requestedJobsFromMembers = [];
    TabOptions _currentTab;

    protected override void OnDidBindCanvasContext()
    {
        Hear(CanvasContext.DirtyFlagsObservable, OnHelpRequestsChanged, AllianceSectionContext.DirtyFlagsConsts.HELP_REQUESTS);
    }

    protected override void AboutToShow()
    {
        _tabBar.ClearAndGenerateContents(this, _tabOptions);
        _tabBar.SelectElement((int)_currentTab);
        Hear(ref _tabBar.SelectedElementChangedEvent, OnTabSelected);
        OnClick(_helpAllButton, OnHelpAllButtonClicked);
        OnClick(_infoButton, OnHelpInfoButtonClicked);
        Hear(ref JobEvents.UserJobsUpdatedEvent, UpdateAskCarousel);
        Show(_currentTab);
    }

    protected override void AboutToHide() => _tabBar.ClearContents();

    public void UpdateRequestsCarousel()
    {
        if (CanvasContext == null || _currentTab != TabOptions.Request)
            return;

        var rows = CreateRequestWidgetContexts();
        _requestsCarouselViewController.ClearAndGenerateContents(this, rows);
        ShowWhatIsThere(rows.Count, _noAllianceHelpContainer);
        _helpAllButton.SceneObject.SetActive(rows.Count > 0);
    }

    /// <summary>Somebody else may have helped first: the list is asked for again before the player goes on.</summary>
    public void FetchAnew(ScreenManager.Waiting waiting) => AllianceManager.Instance.FetchAllianceJobHelpList(CanvasContext?.Profile, _ =>
    {
        waiting.End();
        UpdateRequestsCarousel();
    });

    void OnTabSelected(int index, object? source) => Show((TabOptions)index);

    void Show(TabOptions tab)
    {
        _currentTab = tab;
        _requestsTabPanel.SetActive(tab == TabOptions.Request);
        _askTabPanel.SetActive(tab == TabOptions.AskForHelp);
        UpdateRequestsCarousel();
        UpdateAskCarousel();
    }

    void UpdateAskCarousel()
    {
        if (_currentTab != TabOptions.AskForHelp)
            return;

        var rows = CreateAskForWidgetContexts();
        _askCarouselViewController.ClearAndGenerateContents(this, rows);
        ShowWhatIsThere(rows.Count, _noJobsNeedHelpContainer);
        _helpAllButton.SceneObject.SetActive(false);
    }

    void ShowWhatIsThere(int count, SceneObject nothing)
    {
        _noAllianceHelpContainer.SetActive(count == 0 && nothing == _noAllianceHelpContainer);
        _noJobsNeedHelpContainer.SetActive(count == 0 && nothing == _noJobsNeedHelpContainer);
        _fewJobs.SetActive(count is > 0 and <= Few);
    }

    List<AllianceHelpListWidgetContext> CreateRequestWidgetContexts()
    {
        _requestedJobsFromMembers.Clear();
        var rows = new List<AllianceHelpListWidgetContext>();
        if (CanvasContext.Profile is not { } profile)
            return rows;

        foreach (var (id, job) in profile.Jobs.MemberJobs)
        {
            if (!profile.Jobs.IsJobHelpable(id, profile.HelpLimit) || !profile.Members.TryGetValue(job.JobUserID, out var member))
                continue;
            rows.Add(new AllianceHelpListWidgetContext
            {
                JobID = id, Position = rows.Count + 1, RequesterName = member.Name, TaskType = (JobType)job.JobType,
                TimeRemainingContext = new TimerDataContext(job.JobCompletionTime), HelpActionType = HelpAction.SpeedUp
            });
            _requestedJobsFromMembers.Add(id);
        }

        return rows;
    }

    List<AllianceHelpListWidgetContext> CreateAskForWidgetContexts()
    {
        if (CanvasContext?.Profile is not { } profile)
            return [];

        return [.. _jobTypesOfInterest.SelectMany(static type => Hub.JobsManager.GetJobsOfType(type, isAllianceJobs: false)).Where(static job => !job.IsDue && (job.IsHelpAllowed || job.IsHelpRequested))
            .Select((job, i) => new AllianceHelpListWidgetContext
        {
            JobID = job.Uuid, Position = i + 1, TaskType = job.Type, TimeRemainingContext = new TimerDataContext(job.DueTime), HelpActionType = HelpAction.AskForHelp,
            IsDone = profile.Jobs.IsJobInHelpList(job.Uuid), NumberOfHelpers = profile.Jobs.TryGetHelpersByJobID(job.Uuid, out var helpers) ? helpers : 0, MaximumNumberOfHelpers = profile.HelpLimit
        })];
    }

    void OnHelpRequestsChanged(int flags)
    {
        UpdateAskCarousel();
        UpdateRequestsCarousel();
    }

    void OnHelpAllButtonClicked()
    {
        if (_requestedJobsFromMembers.Count == 0)
            return;

        var waiting = ScreenManager.Await();
        var answer = waiting.Then<AllianceProfile>(static _ => SectionManager.GoBack(force: true), _ => UpdateRequestsCarousel());
        answer.OnError = _ => FetchAnew(waiting);
        AllianceManager.Instance.SpeedupRequestedJobs([.. _requestedJobsFromMembers], answer);
    }

    void OnHelpInfoButtonClicked() => MessageBox.Show(MessageBoxContext.Message(_helpInfoTitleContext, _helpInfoDescriptionContext), static _ => { });
}
