using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Moves the view closer to a station, mine, mooring or armada that the player chooses, so that one sees what it is and what lies around it, and back once nothing is
/// chosen any more. A map that is moved by hand meanwhile stays there.
/// </summary>
public class ChoiceCloseUp : Behaviour
{
    const float Touched = 0.02f;

    static ChoiceCloseUp? _current;

    /// <summary>Units from it; a camera that is closer stays where it is.</summary>
    [Stored] float _distance = 420;

    /// <summary>The same for an armada, whose target belongs into the picture.</summary>
    [Stored] float _distanceOfArmada = 560;

    /// <summary>Seconds that the camera needs. A talk may stop it on its way.</summary>
    [Stored] float _arriving = 1;

    POI? _chosen;

    /// <summary>Whether the camera comes closer to what is chosen as soon as it may. Whoever backs off later means that.</summary>
    bool _isDue;

    /// <summary>The player's own distance; null while the camera has it.</summary>
    float? _before;

    bool _isBackingOff;

    /// <summary>Where the camera was sent.</summary>
    float _near;

    double _arrivesAt;

    /// <summary>Where the view was when nothing was chosen any more.</summary>
    Vector3? _leftAt;

    static Vector2 Middle => new Vector2(Screen.Width, Screen.Height) / 2;

    protected override void OnEnabled() => _current = this;

    protected override void OnUpdate()
    {
        if (MapView.Pan.OrNull() is not { } pan || MapView.Zoom.OrNull() is not { } zoom)
            return;

        if (Clock.Time >= _arrivesAt)
            (_before, _isBackingOff) = (_isBackingOff ? null : _before, false);
        else if (zoom.IsResting)
            (_near, _isBackingOff) = (zoom.Distance, false);
        var chosen = pan.GetTrackingPOI();
        if (!MapView.IsAt(NodeDepth.SolarSystem))
        {
            Leave(zoom);
        }
        else if (chosen != null)
        {
            _leftAt = null;
            var distance = chosen.InteractableType == InteractableType.Armada ? _distanceOfArmada : _distance;
            if (chosen != _chosen)
                _isDue = zoom.Aim > distance * (1 + Touched);
            if (_isDue && IsSmall(chosen) && MayMove(zoom) && !TutorialManager.IsLeading)
                Approach(zoom, distance);
        }
        else if (_before is { } before && !_isBackingOff)
        {
            _leftAt ??= pan.CurrentPosition;
            if (MayMove(zoom))
                BackOff(zoom, before, isMoved: pan.CurrentPosition != _leftAt);
        }

        _chosen = chosen;
    }

    /// <summary>For another close-up, which leads back to the player's own view later.</summary>
    /// <returns>The distance of that view; null when the player has it now.</returns>
    public static float? TakeOver(NavigationZoom zoom)
    {
        if (_current.OrNull() is not { _before: { } before } current)
            return null;
        (current._before, current._isBackingOff) = (null, false);
        return current.IsTouched(zoom) ? null : before;
    }

    static bool MayMove(NavigationZoom zoom) =>
        !NavigationPan.BlockPan && !NavigationZoom.IgnoreIO && Touches.Count == 0 && !Mouse.IsDown(MouseButton.Left) && !zoom.IsResting && !Gestures.IsBlocked;

    static bool IsSmall(POI poi) => poi.InteractableType is InteractableType.Starbase or InteractableType.AllianceStarbase or InteractableType.CelestialObject or InteractableType.Armada
        || poi.InteractableType == InteractableType.Planet && MiningManager.Instance.GetCachedNodeData(poi.ID) != null;

    bool IsTouched(NavigationZoom zoom) => MathF.Abs(zoom.Aim - _near) > _near * Touched;

    void Approach(NavigationZoom zoom, float distance)
    {
        (_isDue, _isBackingOff, _before, _near, _arrivesAt) = (false, false, _before != null && !IsTouched(zoom) ? _before : zoom.Aim, distance, Clock.Time + _arriving);
        zoom.Glide(MathF.Log(zoom.Aim / distance), Middle);
    }

    void BackOff(NavigationZoom zoom, float before, bool isMoved)
    {
        _leftAt = null;
        if (isMoved || IsTouched(zoom))
        {
            if (!IsTouched(zoom))
                zoom.ForgetCloseUp(before);
            _before = null;
            return;
        }

        zoom.Glide(MathF.Log(zoom.Aim / before), Middle);
        (_isBackingOff, _near, _arrivesAt) = (true, before, Clock.Time + _arriving);
    }

    /// <summary>Whoever comes back into a system sees as much as before.</summary>
    void Leave(NavigationZoom zoom)
    {
        if (_before is { } before && !IsTouched(zoom))
        {
            zoom.ClearInput();
            zoom.ForgetCloseUp(before);
        }

        (_before, _isBackingOff, _leftAt) = (null, false, null);
    }
}
