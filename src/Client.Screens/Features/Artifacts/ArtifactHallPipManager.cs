using System.Linq;

namespace Vantro.Orvex.ArtifactHall;

/// <summary>Artifacts that can be raised now. What the player has isn't known before the session has begun.</summary>
public class ArtifactHallPipManager : PipTypeManager
{
    public override void Initialize() => Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, OnGameSessionStarted);

    protected override void Clear()
    {
        ResourcesEvents.ResourcesChangedEvent -= OnResourcesChanged;
    }

    void OnGameSessionStarted()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        ResourcesEvents.ResourcesChangedEvent += OnResourcesChanged;
        Count();
    }

    void OnResourcesChanged(PlayerResources resources) => Count();

    static void Count() => PipType.ArtifactHallItems.SetCount(ArtifactHallManager.Instance.GetAllArtifacts().Count(static artifact => artifact.CanUpgrade));
}
