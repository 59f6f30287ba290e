namespace Vantro.Client.Core.Systems;

/// <summary>Keeps the records of what a view of the map shows. They go with the view, and the next one gets its own.</summary>
public abstract class MapDataSystem : RuntimeSystem
{
    public override void Initialize()
    {
        Hear(ref NavigationCameraEvents.AboutToChangeViewEvent, OnAboutToChangeView);
        Hear(ref NavigationCameraEvents.DidChangeViewEvent, OnViewShown);
        Hear(ref NavigationCameraEvents.LeaveNavigationViewEvent, OnViewLeft);
    }

    /// <summary>The player has gone to another view, or to a place that isn't on the map.</summary>
    protected abstract void OnViewLeft();

    protected virtual void OnViewShown(NodeAddress address)
    {
    }

    void OnAboutToChangeView(NodeAddress next) => OnViewLeft();
}
