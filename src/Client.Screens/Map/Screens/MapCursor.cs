using static Vantro.Orvex.Cursor.CursorManager;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>Tells on the map which things can be chosen, and which of these are hostile.</summary>
public class MapCursor : SceneCursor
{
    NavigationManager Map => Above(ref field);

    protected override CursorType Find()
    {
        if (Map.PoiUnder(Mouse.Position) is not { } poi)
            return Map.TerritoryUnder(Mouse.Position) == null ? CursorType.None : CursorType.Choose;

        return poi.InteractableType == InteractableType.Fleet && DeploymentManager.Instance.GetDeployedFleet(poi.ID) is { FleetType: not DeployedFleetType.Player }
            ? CursorType.Attack : CursorType.Choose;
    }
}
