using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>The artifacts of the player: raises them, knows which pieces are good only for dust, and explains the hall.</summary>
public class ArtifactHallManager : MonoSingleton<ArtifactHallManager>
{
    public const long ArtifactDustResourceId = 3166971098;
    const string QuarrantTutorialShownKey = "artifact_hall_quarrant_tutorial_shown";

    /// <summary>The first slide that was added later: whoever knows the others begins there.</summary>
    const int NewSlides = 2;
    const float RefineryDelay = 2;

    [Stored] SlideShowDialogContext _artifactHallInfoDialog;

    readonly List<Artifact> _artifacts = [];
    readonly Dictionary<long, Artifact> _artifactsByResourceId = [];
    List<ResourceData>? _artifactBundlesResources;
    ResourceData? _artifactDustResourceData;
    bool _mayBeMore;
    Routine? _refineryFetch;

    /// <summary>Null before the first session has begun.</summary>
    public ResourceData? ArtifactDustResourceData => _artifactDustResourceData;

    /// <summary>Offers to grind pieces to dust that the player can pay.</summary>
    public int RefiningArtifactsBundleCount { get; private set; }
    static PlayerResourcesManager Resources => PlayerResourcesManager.Instance;
    static ResearchManager Research => Hub.ResearchManager;

    static bool QuarrantTutorialShown
    {
        get => PersistentPrefsManager.Instance.GetBool(QuarrantTutorialShownKey, false, true);
        set => PersistentPrefsManager.Instance.SetBool(QuarrantTutorialShownKey, value, true);
    }

    protected override void OnDestroyed()
    {
        StopRefineryFetch();
        ForgetArtifacts();
    }

    /// <summary>All artifacts: one object for each, as long as the session lasts.</summary>
    public IReadOnlyList<Artifact> GetAllArtifacts()
    {
        if (_artifacts.Count > 0 && !_mayBeMore || SpecManager.Instance.GetResearchTreeSpecsOfType(ResearchTreeType.Artifacts).FirstOrDefault() is not { } tree)
            return _artifacts;

        // The last one may only show that there is more to come.
        _mayBeMore = false;
        foreach (var project in Research.GetOrCreateVisibleResearchTreeProjects(tree) ?? [])
        {
            if (project is null or { IsSynthetic: true } || _artifacts.Exists(artifact => artifact.Project == project))
                continue;
            Research.ResolveReferences(project);
            var artifact = new Artifact(project, ArtifactDustResourceId);
            _artifacts.Add(artifact);
            _artifactsByResourceId[artifact.ArtifactResourceId] = artifact;
        }

        return _artifacts;
    }

    public void UpgradeArtifact(Artifact? artifact)
    {
        if (artifact?.UpgradeResourceCostData is not { } cost || SemaphoreManager.IsActive(0, artifact.Id))
            return;

        CostHelperUtility.Pay([cost], () =>
        {
            SemaphoreManager.RaiseSemaphore(0, artifact.Id);
            Research.StartResearch(artifact.Project, false, new CallbackContainer<long>(_ =>
            {
                if (artifact.CurrentLevel + 1 == artifact.DustingLevel)
                    RestartRefineryFetch();
                GameEvents.ARTIFACTHALL_UPGRADE_ARTIFACT.Post(artifact);
                Release(artifact);
            }, _ => Release(artifact), CallbackErrorHandling.HandleError));
        });
    }

    /// <summary>What the shop's artifacts cost, apart from the currency that everything costs.</summary>
    public List<ResourceData> GetArtifactHallBundleResources() => _artifactBundlesResources ??= (ShopSceneManager.Instance.GetBundlesFromCache(ShopCategory.Artifacts) ?? [])
        .SelectMany(static bundle => bundle.Cost).SelectMany(static cost => cost.Cost_)
        .Select(static price => long.TryParse(price.Id, out var id) && Resources.TryGetOwnedResourceByID(id, out var owned) ? owned : null)
        .OfType<ResourceData>().Where(static owned => owned != Resources.GetMainHardCurrency()).Distinct().ToList();

    /// <summary>Whether the artifact of this resource needs no more of it, so that the rest can become dust.</summary>
    public bool IsRefinableArtifactResource(ResourceSpec? resourceSpec)
    {
        if (resourceSpec == null)
            return false;
        GetAllArtifacts();
        return _artifactsByResourceId.GetValueOrDefault(resourceSpec.Id)?.DoesNextLevelRequireDust == true;
    }

    /// <summary>Explains the hall: all of it to whoever asks or hasn't seen it, else what is new.</summary>
    public void ShowTutorial(bool forceShow)
    {
        var wasShown = QuarrantTutorialShown;
        var isWhole = forceShow || !_artifactHallInfoDialog.IsViewed();
        _artifactHallInfoDialog.StartingSlideIndex = isWhole || wasShown ? 0 : NewSlides;
        if (!isWhole && wasShown)
            return;

        SectionID.SlideShowDialog.Enter(_artifactHallInfoDialog);
        if (!wasShown)
            QuarrantTutorialShown = true;
    }

    static void Release(Artifact artifact) => SemaphoreManager.ClearSemaphore(0, artifact.Id);

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        ShopEvents.BundlesCanAffordEvent += OnBundlesCanAfford;
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnPlayerLevelChanged;
    }

    void OnGameSessionStarted()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        Resources.TryGetOwnedResourceByID(ArtifactDustResourceId, out _artifactDustResourceData);
    }

    void OnBundlesCanAfford(ShopCategory category, List<Bundle> bundles)
    {
        if (category == ShopCategory.Refining_Artifacts)
            RefiningArtifactsBundleCount = bundles.Count;
    }

    /// <summary>A new level may show more of them.</summary>
    void OnPlayerLevelChanged(int delta) => _mayBeMore = true;

    void ForgetArtifacts()
    {
        _artifacts.ForEach(static artifact => artifact.Dispose());
        _artifacts.Clear();
        _artifactsByResourceId.Clear();
    }

    void RestartRefineryFetch()
    {
        StopRefineryFetch();
        _refineryFetch = StartRoutine(FetchRefineryBundles());
    }

    void StopRefineryFetch()
    {
        if (_refineryFetch != null)
            StopRoutine(_refineryFetch);
        _refineryFetch = null;
    }

    /// <summary>The server needs a moment to put them on offer.</summary>
    IEnumerator FetchRefineryBundles()
    {
        for (var then = Clock.RealTime + RefineryDelay; Clock.RealTime < then;)
            yield return null;
        _refineryFetch = null;
        ShopSceneManager.Instance.FetchBundles(CurrencyType.Virtual, ShopCategory.Refining_Artifacts, new CallbackContainer<List<Bundle>>(null, null));
    }
}
