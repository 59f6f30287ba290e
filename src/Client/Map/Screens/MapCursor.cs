using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Cursor;
using Vantro.Orvex.FleetManagement;
using Vantro.OrvexServer.Models;
using static Vantro.Orvex.Cursor.CursorManager;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>Has the mouse show over which things of the map a click would choose them, and which of these are hostile.</summary>
public class MapCursor : Behaviour
{
    /// <summary>Seconds after which a resting mouse looks again, as things pass below it.</summary>
    const double Rest = 0.25;

    NavigationManager _map;
    CursorType _shown;
    double _next;

    protected override void OnCreated() => _map = GetComponentInParent<NavigationManager>(includeInactive: true);

    protected override void OnUpdate()
    {
        if (!Mouse.IsPresent || Mouse.Delta == default && Clock.UnscaledTime < _next)
            return;

        _next = Clock.UnscaledTime + Rest;
        Show(Find());
    }

    protected override void OnDisabled() => Show(CursorType.None);

    CursorType Find()
    {
        // Who drags the map chooses nothing.
        if (Mouse.IsDown(MouseButton.Left) || EventSystem.Current == null || EventSystem.Current.Hovered != null || _map.PoiUnder(Mouse.Position) is not { } poi)
            return CursorType.None;

        return poi.InteractableType == InteractableType.Fleet && DeploymentManager.Instance.GetDeployedFleet(poi.ID) is { FleetType: not DeployedFleetType.Player }
            ? CursorType.Attack : CursorType.Choose;
    }

    void Show(CursorType type)
    {
        if (_shown == type)
            return;

        if (type == CursorType.None)
            CursorManager.Instance.Reset(_shown);
        else
            CursorManager.Instance.SetCursor(type);
        _shown = type;
    }
}
