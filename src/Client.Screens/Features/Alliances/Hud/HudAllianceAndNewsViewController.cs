using System.Linq;

namespace Vantro.Orvex.Alliances;

/// <summary>There is something new to read, or members of the alliance wait for help: one press helps them all, and tells how many there were.</summary>
public class HudAllianceAndNewsViewController : ViewController<HudAllianceAndNewsViewControllerContext>
{
    const int HelpCategory = (int)SectionID.Alliance_Help;
    static readonly int State = NameHash.Of("State");
    static readonly int HelpSucceeded = NameHash.Of("HelpSucceeded");

    public enum ButtonState
    {
        None = -1, AllianceHelp, InGameNews,

        /// <summary>News that only players get who have come to a certain point of their game.</summary>
        PlcInGameNews
    }

    [Stored] Button _helpButton;
    [Stored] Button _newsButton;
    [Stored] SemaphoreButtonListener _helpLock;
    [Stored] TextLocalizer _count;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _successText;

    bool _helpAllInProgress;

    static GameNewsContext News => GameNewsManager.Instance.GameNewsContext;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _newsButton.Clicked.Add(static () => SectionID.GameNews.Enter());
    }

    protected override void AboutToShow()
    {
        _helpAllInProgress = false;
        _helpLock.SetSemaphoreIdentifiers(HelpCategory);
        OnClick(_helpButton, HelpAll);
        Hear(ref AllianceEvents.AllianceJobsUpdatedEvent, UpdateButton);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, UpdateButton);
        Hear(News.DirtyFlagsObservable, OnNews);
        Hear(ref NewFlagsManager.Instance.InitialisedEvent, UpdateButton);
        Hear(ref MissionsAsideWidget.TellingChangedEvent, UpdateButton);
        UpdateButton();
    }

    void OnNews(int flags) => UpdateButton();

    void UpdateButton()
    {
        if (_helpAllInProgress)
            return;
        var count = LocalPlayer.Alliance?.GetRequestHelpJobCount() ?? 0;
        _count.SetTextParameters(count);
        _animator.SetIntegerSafe(State,
            (int)(MissionsAsideWidget.IsTelling ? ButtonState.None : News.HasUnseenPlcNews ? ButtonState.PlcInGameNews : News.HasUnseenNews ? ButtonState.InGameNews : count > 0 ? ButtonState.AllianceHelp : ButtonState.None));
    }

    void HelpAll()
    {
        if (LocalPlayer.Alliance is not { } alliance)
            return;

        _helpAllInProgress = true;
        var jobs = alliance.Jobs.MemberJobs.Where(job => alliance.Jobs.IsJobHelpable(job.Key, alliance.HelpLimit)
            && alliance.TryGetMember(job.Value.JobUserID, out _)).Select(static job => job.Key).ToList();
        SemaphoreManager.RaiseSemaphore(_helpLock);
        Alliances.SpeedupRequestedJobs(jobs, new CallbackContainer<AllianceProfile>(_ =>
        {
            _successText.SetTextParameters(jobs.Count);
            _animator.SetTrigger(HelpSucceeded);
            End();
        }, _ => Alliances.FetchAllianceJobHelpList(LocalPlayer.Alliance, _ => End()), CallbackErrorHandling.HandleError));
    }

    void End()
    {
        _helpAllInProgress = false;
        SemaphoreManager.ClearSemaphore(_helpLock);
        UpdateButton();
    }
}
