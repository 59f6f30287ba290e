using static Vantro.Orvex.Navigation.NavigationDirector;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>What the labels of the galaxy tell from near: nothing more, resources, hostiles or hazards.</summary>
public class GalaxyToggleHandler : Behaviour
{
    /// <summary>All three by <see cref="GalaxyViewToggle"/>.</summary>
    [Stored] Button[] _modes = [];
    [Stored] SceneObject[] _selected = [];

    /// <summary>The icons on the button that opens the drawer: the view that is on.</summary>
    [Stored] SceneObject[] _currentIcons = [];
    [Stored] HomeLocationViewController _homeLocationViewController;

    public void SelectGalaxyMode()
    {
        for (var i = 0; i < _modes.Length; i++)
        {
            _selected[i].SetActive(i == (int)GalaxyViewMode);
            _currentIcons[i].SetActive(i == (int)GalaxyViewMode);
        }
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < _modes.Length; i++)
        {
            var mode = (GalaxyViewToggle)i;
            _modes[i].Clicked.Add(() => _homeLocationViewController.OrNull()?.ChangeGalaxyViewInfo(mode));
        }
    }

    protected override void OnEnabled()
    {
        SelectGalaxyMode();
        _homeLocationViewController.CollapseDrawer();
        _modes[(int)GalaxyViewToggle.Hazards].SceneObject.SetActive(!GameWorldManager.Instance.IsHazardsFeatureDisabled());
    }
}
