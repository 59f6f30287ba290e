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

    [Stored] Animator _animator;
    [Stored] ActionableJobWidget _moduleConstructionJobWidget;
    [Stored] ActionableJobWidget _shipConstructionJobWidget;
    [Stored] ActionableJobWidget _researchJobWidget;
    [Stored] ActionableJobWidget _scrapJobWidget;
    [Stored] ActionableJobWidget _awayTeamsJobWidget;
    [Stored] Selectors _selectors = new();
    [Stored] VisibilityController _visibilityController;
    [Stored] SemaphoreButtonListener _button;
    [Stored] TutorialUIComponent _tutorialUiComponent;
    [Stored] NotificationPipWidget _pipWidget;
    [Stored] ModuleConstructionPipSettings _moduleConstructionPipSettings;
    [Stored] SceneObject _floatyContainer;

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
