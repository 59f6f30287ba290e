using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Moves the view closer to a station or mine that the player chooses, so that one sees what it is and what lies around it, and back once nothing is chosen any
/// more. A map that is moved by hand meanwhile stays there.
/// </summary>
public class ChoiceCloseUp : Behaviour
{
    const float Touched = 0.02f;

    /// <summary>Units from it; a camera that is closer stays where it is.</summary>
    [Stored] float _distance = 420;

    /// <summary>Seconds until the camera has settled, and the player's own zooming can be told from it.</summary>
    [Stored] float _settling = 1;

    bool _isClose;
    float _share;
    float _distanceBefore;
    double _settledAt;

    /// <summary>Null while the camera is still on its way.</summary>
    float? _settled;

    /// <summary>Where the view was when nothing was chosen any more.</summary>
    Vector3? _leftAt;

    static bool MayMove => !NavigationPan.BlockPan && !NavigationZoom.IgnoreIO && Touches.Count == 0 && !Mouse.IsDown(MouseButton.Left);

    static Vector2 Middle => new Vector2(Screen.Width, Screen.Height) / 2;

    protected override void OnUpdate()
    {
        if (MapView.Pan.OrNull() is not { } pan || MapView.Zoom.OrNull() is not { } zoom)
            return;

        if (!MapView.IsAt(NodeDepth.SolarSystem))
            Forget(zoom);
        else if (pan.GetTrackingPOI() is { } chosen)
        {
            _leftAt = null;
            if (_isClose && _settled == null && Clock.Time > _settledAt)
                _settled = zoom.Distance;
            if (!_isClose && IsSmall(chosen) && zoom.Distance > _distance && MayMove && !zoom.IsResting && !Gestures.IsBlocked && !TutorialManager.IsLeading)
                Approach(zoom);
        }
        else if (_isClose)
        {
            _leftAt ??= pan.CurrentPosition;
            if (MayMove)
                BackOff(zoom, isMoved: pan.CurrentPosition != _leftAt);
        }
    }

    protected override void OnDisabled() => (_isClose, _leftAt) = (false, null);

    static bool IsSmall(POI poi) => poi.InteractableType == InteractableType.Starbase || poi.InteractableType == InteractableType.Planet && MiningManager.Instance.GetCachedNodeData(poi.ID) != null;

    void Approach(NavigationZoom zoom)
    {
        (_isClose, _settled, _settledAt, _distanceBefore) = (true, null, Clock.Time + _settling, zoom.Distance);
        _share = MathF.Log(zoom.Distance / _distance);
        zoom.Glide(_share, Middle);
    }

    void BackOff(NavigationZoom zoom, bool isMoved)
    {
        var isTouched = isMoved || _settled is { } settled && MathF.Abs(zoom.Distance - settled) > settled * Touched;
        var share = _settled == null ? _share : MathF.Log(_distanceBefore / zoom.Distance);
        Forget(zoom);
        if (!isTouched)
            zoom.Glide(-share, Middle);
    }

    void Forget(NavigationZoom zoom)
    {
        if (_isClose && _settled is { } settled)
            zoom.ForgetCloseUp(settled, _distanceBefore);
        (_isClose, _leftAt) = (false, null);
    }
}
