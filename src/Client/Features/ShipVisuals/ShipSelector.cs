using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Ships;

/// <summary>A row of switches, one for each ship of a group. The one that is on stands for the ship that the view shows alone.</summary>
public class ShipSelector : Behaviour
{
    [Stored] FrameGameObjectTouchControls _framerControls;

    /// <summary>The ships are its children.</summary>
    [Stored] Transform _ships;
    [Stored] List<Toggle> _toggles = null!;

    protected override void OnCreated()
    {
        _framerControls.ShipTapped += OnShipTapped;
        foreach (var toggle in _toggles)
            toggle.Changed.Add(_ => Select());
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < _toggles.Count; i++)
            _toggles[i].SceneObject.SetActive(i < _ships.Children.Count);
    }

    void Select()
    {
        var chosen = _toggles.FindIndex(static toggle => toggle.IsOn);
        _framerControls.ForceShipSelected(_ships.Children.ElementAtOrDefault(chosen)?.SceneObject);
    }

    void OnShipTapped(SceneObject? ship)
    {
        for (var i = 0; i < _toggles.Count; i++)
            _toggles[i].SetQuietly(ship != null && _ships.Children.ElementAtOrDefault(i) == ship.Transform);
    }
}
