using System.Collections.Generic;

namespace Vantro.Orvex.Ships;

/// <summary>Shows a ship part by part: its camera flies to where the parts of one kind are, and back.</summary>
public class ShipController : Behaviour
{
    [Stored] ShipScanningHolder _holder;
    [Stored] CameraManager _camera;
    [Stored] OrbitalCamera _orbit;
    [Stored] CameraConstraints _detailViewCameraConstraints;

    public ShipScanningHolder Holder => _holder;
    public Camera Camera => _camera.MainCamera;

    /// <summary>The middle of the parts of each kind, in the same order.</summary>
    public List<Transform> PartTransforms => _holder.ScanComponents.ConvertAll(static part => part.ComponentCamera is { } camera ? camera.LookAt : part.ComponentUiHolder);

    /// <summary>Null while the whole ship is shown.</summary>
    public ComponentCategory? SelectedSpot { get; private set; }

    /// <summary>Where a screen has its buttons for the kinds of parts, in their order.</summary>
    public List<Transform> SpotTransforms => _holder.ScanComponents.ConvertAll(static part => part.ComponentUiHolder);

    /// <param name="spot">Null for the whole ship.</param>
    public void Select(ComponentCategory? spot)
    {
        if (spot == SelectedSpot)
            return;

        SelectedSpot = spot;
        var view = spot is { } category ? _holder.GetCategory(category)?.ComponentCamera : null;
        _orbit.InteractionAllowed = view != null;
        _camera.SetTarget(view == null ? _camera.OriginalCameraPosition : view.Camera, view?.LookAt.Position, _detailViewCameraConstraints, updateOrigCam: false);
        _camera.StartLerp(reverse: false, goingBackLerp: view == null);
    }
}
