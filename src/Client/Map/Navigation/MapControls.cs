namespace Vantro.Orvex.Navigation;

/// <summary>What stands before the map wherever it is: the ways home and out.</summary>
public class MapControls : Behaviour
{
    [Stored] CanvasController _screen;
    [Stored] SceneObject _out;

    NavigationManager Map => Above(ref field);

    protected override void OnEnabled() => Hear(ref NavigationCameraEvents.DidChangeViewEvent, Show);

    /// <summary>The map wakes while the player still sees the place they come from.</summary>
    protected override void OnDisabled()
    {
        _screen.ForceVisible = false;
    }

    public void GoHome() => SectionID.Starbase_Exterior.Enter();

    public void GoOut() => Map.LeaveSystem();

    public void OpenSettings() => SectionID.GameSettings.Enter();

    void Show(NodeAddress viewed)
    {
        _out.SetActive(viewed.NodeDepth == NodeDepth.SolarSystem);
        _screen.ForceVisible = true;
        _screen.Show();
    }
}
