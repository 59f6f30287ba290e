namespace Vantro.Orvex.HUD;

/// <summary>Whoever chooses a fleet wants to see its ship: the map slides up where the fleet's panel would hide it.</summary>
public class ShipInSight : Behaviour
{
    /// <summary>Units of the canvas from the middle of the ship to beyond its ring.</summary>
    const float Ring = 80;

    /// <summary>The panel has its size and place by then.</summary>
    const int FramesToOpen = 2;

    [Stored] FleetLocalViewController _panel;

    object? _fleet;
    int _framesLeft;

    protected override void OnUpdate()
    {
        if (_panel.Context != _fleet)
            (_fleet, _framesLeft) = (_panel.Context, FramesToOpen);
        else if (_framesLeft > 0 && --_framesLeft == 0 && _fleet is FleetPlayerData fleet)
            Uncover(fleet);
    }

    void Uncover(FleetPlayerData fleet)
    {
        if (!MapView.IsInSection || !MapView.IsAt(NodeDepth.SolarSystem) || TutorialManager.IsLeading || MapView.Pan.OrNull() is not { } pan || pan.GetTrackingPOI() != null
            || POI.GetOfType(fleet.ID, InteractableType.Fleet).OrNull() is not { } ship)
            return;

        var place = (RectTransform)Transform;
        var (panel, ring, seen) = (place.ScreenRect, Ring * place.ToScreen.M22, pan.SceneCamera.WorldToScreen(ship.Transform.Position));
        var free = panel.Max.Y + ring;
        if (seen.X < panel.Min.X - ring || seen.X > panel.Max.X + ring || seen.Y < 0 || seen.Y >= free)
            return;

        pan.MoveCameraTo(pan.CurrentPosition + MathUtils.GetMouseWorldPos(pan.SceneCamera, seen) - MathUtils.GetMouseWorldPos(pan.SceneCamera, seen with { Y = free }));
    }
}
