using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Ends the way behind a fleet when that is put elsewhere, or when its marker is another fleet's from now on.</summary>
public class FleetWake : Behaviour
{
    /// <summary>Nobody flies so far in a frame. In a warp only the ship moves, not the fleet.</summary>
    const float Leap = 40;

    Transform? _fleet;
    Vector3 _place;

    protected override void OnCreated() => _fleet = GetComponentInParent<NavigationFleetEntity>(includeInactive: true).OrNull()?.Transform;

    protected override void OnLateUpdate()
    {
        if (_fleet == null)
            return;

        var place = _fleet.Position;
        if (Vector3.DistanceSquared(place, _place) > Leap * Leap)
            GetComponent<TrailRenderer>()!.Clear();
        _place = place;
    }
}
