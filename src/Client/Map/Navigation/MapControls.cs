#nullable disable
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>What stands before the map wherever it is: the name of the place, and the ways home and out.</summary>
public class MapControls : Behaviour
{
    [Stored] CanvasController _screen;
    [Stored] Label _place;
    [Stored] SceneObject _level;
    [Stored] Label _levelText;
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
        var isInSystem = viewed.NodeDepth == NodeDepth.SolarSystem;
        _out.SetActive(isInSystem);
        _place.SceneObject.SetActive(isInSystem);
        _level.SetActive(isInSystem);
        if (isInSystem && _map.GetActiveNodeData() is { } system)
        {
            _place.Text = system.NodeData.ParsedAttributes.Name;
            _levelText.Text = system.Config?.Level.ToString() ?? "";
        }

        _screen.Show();
    }
}
