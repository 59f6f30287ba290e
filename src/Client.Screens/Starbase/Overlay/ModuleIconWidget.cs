namespace Vantro.Orvex.Starbase;

/// <summary>
/// The icon over a module: what waits there to be collected, what is under way and how long it takes, or what the module is for. A tap on it
/// does the most useful thing.
/// </summary>
public partial class ModuleIconWidget : Widget<ModuleIconContext>, IDataContextProvider
{
    static readonly int StateHash = NameHash.Of("State");
    static readonly int ShowVfxHash = NameHash.Of("ShowVFX");
    static readonly int CollectionColorHash = NameHash.Of("CollectionColor");

    [Stored] Animator _animator = null!;
    [Stored] ActionableJobWidget _moduleConstructionJobWidget = null!;
    [Stored] ActionableJobWidget _shipConstructionJobWidget = null!;
    [Stored] ActionableJobWidget _researchJobWidget = null!;
    [Stored] ActionableJobWidget _scrapJobWidget = null!;
    [Stored] ActionableJobWidget _awayTeamsJobWidget = null!;
    [Stored] Selectors _selectors = new();
    [Stored] VisibilityController _visibilityController = null!;
    [Stored] SemaphoreButtonListener _button = null!;
    [Stored] TutorialUIComponent _tutorialUiComponent = null!;
    [Stored] NotificationPipWidget _pipWidget = null!;
    [Stored] ModuleConstructionPipSettings _moduleConstructionPipSettings = null!;
    [Stored] SceneObject _floatyContainer = null!;

    ModuleData Module => m_context.ModuleData;
    static StarbaseManager Station => StarbaseManager.Instance;
    static AllianceStarbaseManager AllianceStation => AllianceStarbaseManager.Instance;
    static JobsManager Jobs => Hub.JobsManager;

    protected override void OnDidBindContext()
    {
        Hear(ref JobEvents.JobDiscardedEvent, OnJobDiscarded);
        Hear(ref AwayTeamsEvents.OnAssignmentCollectedEvent, OnAssignmentCollected);
        _tutorialUiComponent.TutorialId = TutorialManager.Instance.GetModuleUIID(Module.ModuleID);
        FollowWork();
        FollowTreasury();
        Hear(_button.onClick, AttemptAction);
        if (m_context.ContainerScale != default)
            _floatyContainer.Transform.LocalScale = m_context.ContainerScale;
        Hear(ref Module.VisualUpdateRequest, HandleVisualUpdateRequest);
        Hear(Module.DirtyFlagsObservable, OnModuleChanged, ModuleData.DirtyFlagsConsts.JobStatus | ModuleData.DirtyFlagsConsts.HarvestStatus | ModuleData.DirtyFlagsConsts.Level);
    }

    protected override void OnAboutToReleaseContext()
    {
        ForgetWork();
        _treasuryData = null;
    }

    /// <summary>An upgrade may have begun or ended, or there is something to collect.</summary>
    void OnModuleChanged(int dirtyFlags)
    {
        FollowWork();
        RefreshAppearance();
    }

    void AttemptAction()
    {
        var lockCategory = Station.Tap(Module, fromMainFloaty: true);
        if (lockCategory != -1)
            _button.SetSemaphoreIdentifiers(lockCategory, Module.Id);
    }
}
