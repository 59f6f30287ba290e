#nullable disable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>What stands before the map wherever it is: the ways home and out.</summary>
public class MapControls : Behaviour
{
    [Stored] CanvasController _screen;
    [Stored] SceneObject _out;

    NavigationManager _map;

    protected override void OnCreated() => _map = GetComponentInParent<NavigationManager>(includeInactive: true);

    protected override void OnEnabled() => NavigationCameraEvents.DidChangeViewEvent += Show;

    protected override void OnDisabled() => NavigationCameraEvents.DidChangeViewEvent -= Show;

    public void GoHome() => Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);

    public void GoOut() => _map.LeaveSystem();

    public void OpenSettings() => Hub.SectionManager.TriggerSectionChange(SectionID.GameSettings, null);

    void Show(NodeAddress viewed)
    {
        _out.SetActive(viewed.NodeDepth == NodeDepth.SolarSystem);
        _screen.Show();
    }
}
