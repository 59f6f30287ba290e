using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using static Vantro.Orvex.Navigation.NavigationDirector;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>What the labels of the galaxy tell from near: nothing more, resources, hostiles or hazards.</summary>
public class GalaxyToggleHandler : Behaviour
{
    /// <summary>Both by <see cref="GalaxyViewToggle"/>.</summary>
    [Stored] Button[] _modes = [];
    [Stored] SceneObject[] _selected = [];

    protected override void OnCreated()
    {
        for (var i = 0; i < _modes.Length; i++)
        {
            var mode = (GalaxyViewToggle)i;
            _modes[i].Clicked.Add(() => ChangeGalaxyViewInfo(mode));
        }
    }

    protected override void OnEnabled()
    {
        SelectGalaxyMode();
        _modes[(int)GalaxyViewToggle.Hazards].SceneObject.SetActive(!GameWorldManager.Instance.IsHazardsFeatureDisabled());
    }

    public void SelectGalaxyMode()
    {
        for (var i = 0; i < _selected.Length; i++)
            _selected[i].SetActive(i == (int)GalaxyViewMode);
    }

    void ChangeGalaxyViewInfo(GalaxyViewToggle mode)
    {
        GalaxyViewMode = mode;
        SelectGalaxyMode();
        Hub.Events.EventMessenger.PostEvent(GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED, null);
    }
}
