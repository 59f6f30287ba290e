#nullable enable
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

/// <summary>The ships in the docks of the station, and the camera at them.</summary>
[NotBuilt]
public class StarbaseShipController : Behaviour
{
    public enum CameraMovement
    {
        None, Right, Left, UseTransition
    }

    /// <summary>None outside of the station.</summary>
    public static StarbaseShipController? Instance => null;

    public void FocusOnShip(FleetPlayerData? fleetData, CameraMovement cameraMovement)
    {
    }

    public void LeaveShipFocus()
    {
    }

    /// <param name="newShip">None for the fleet's own.</param>
    public void PreviewShip(FleetPlayerData? fleetData, Ship? newShip)
    {
    }

    public void LeavePreview(bool keepTheShip)
    {
    }
}
