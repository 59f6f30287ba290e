using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

public static class CameraFramingUtils
{
    /// <summary>Puts ships where the battle camera looks for what it has to show. They stay in their places.</summary>
    public static void PopulateCameraFramingList(List<CombatShip?> theShipList, SceneObject cameraFramingList)
    {
        foreach (var ship in theShipList)
            ship?.ShipObject.Transform.SetParent(cameraFramingList.Transform);
    }
}
