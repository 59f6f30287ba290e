namespace Vantro.Orvex.HUD;

/// <summary>The frame around everything, with what it is there for.</summary>
public class HudFrameViewController : ViewController<HudFrameContext>, IDataContextProvider
{
    static readonly int StateHash = NameHash.Of("State");
    static readonly int IsTalkingHash = NameHash.Of("IsTalking");
    static readonly int IsAtHomeHash = NameHash.Of("IsAtHome");

    [Stored] Animator _animator;
    [Stored] Button _challengeButton;
    [Stored] TimerWidget _challengeTimer;
    [Stored] TextLocalizer _bannerLabel;
    [Stored] Button _awayButton;

    protected override void OnCreated()
    {
        base.OnCreated();
        _awayButton.Clicked.Add(GoToClash);
        _challengeButton.Clicked.Add(static () => ChallengeManager.Instance.GoToRelevantChallengeSection());
    }

    /// <summary>Where the signs are stands the title of a mission while people talk about it.</summary>
    protected override void OnLateUpdate()
    {
        _animator.SetBoolSafe(IsTalkingHash, DialogueSystem.IsDialogueActive());
        _animator.SetBoolSafe(IsAtHomeHash, SectionSceneChangeController.IsStarbaseSection(Sections.CurrentSection));
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, Apply);
        Apply(0);
    }

    protected override void OnAboutToReleaseCanvasContext() => _challengeTimer.ReleaseDataContext();

    /// <summary>Leads to the page with the scores and the way home.</summary>
    static void GoToClash()
    {
        if (TournamentManager.Instance.TryGetServerClashEventClosestToCompletion(out var clash))
            TournamentManager.Instance.GoToTournamentDetails(clash.EventId);
    }

    void Apply(int flags)
    {
        _animator.SetInteger(StateHash, (int)m_context.Frame);
        if (m_context.Frame == HudFrameContext.State.ServerClashActive)
            _bannerLabel.SetContext(ServerTransferManager.VisitTo(GameWorldManager.Instance.GameWorldId));

        if (m_context.Timer is not { } timer)
        {
            _challengeTimer.ReleaseDataContext();
            return;
        }

        _challengeTimer.BindDataContext(this, timer);
        _challengeTimer.RefreshAppearance();
    }
}
