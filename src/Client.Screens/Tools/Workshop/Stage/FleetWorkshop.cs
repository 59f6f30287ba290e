using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Ships in the scene that the player can drag to each other's places, with names and brackets that follow them.</summary>
public sealed class FleetWorkshop : Behaviour
{
    [Stored] Camera view;

    /// <summary>The ships stand side by side behind this part of the screen.</summary>
    [Stored] RectTransform window;
    [Stored] Transform fleet;
    [Stored] DragDropControllerOnScreen dragging;
    [Stored] FleetSelector selector;
    [Stored] ViewportFollower names;
    [Stored] UIMeshBrackets brackets;
    [Stored] Label order;

    readonly TapRecognizer tap = new();
    List<Transform> ships = [];
    int chosen;
    (Rect, float) placed;

    protected override void OnStarted()
    {
        CameraUtility.CurrentPrimaryCamera = view;
        ships = [.. fleet.Children];
        names.BindData(ships, [.. names.Transform.Children.Cast<RectTransform>()]);
        dragging.OnFleetReconfigured += (_, _) => ShowOrder();
        ShowOrder();
        tap.Recognized += Choose;
        Gestures.Add(tap);
    }

    protected override void OnDestroyed() => Gestures.Remove(tap);

    protected override void OnLateUpdate()
    {
        var place = (window.ScreenRect, view.Transform.Position.Z);
        if (place != placed)
            Place();
        placed = place;
        brackets.SetTarget(ships[chosen].SceneObject);
    }

    public void ChooseNext() => chosen = (chosen + 1) % ships.Count;

    public void SetDistance(float distance) => view.Transform.Position = new Vector3(0, 0, -distance);

    /// <summary>The ship nearest to a tap into the window before the ships.</summary>
    void Choose(TapRecognizer tap)
    {
        if (window.ScreenRect.Contains(tap.Position))
            chosen = ships.IndexOf(selector.ClosestShipInFleet(tap.Position, null, OnScreen())!.Transform);
    }

    List<OnScreenShip> OnScreen() => [.. fleet.Children.Select(static ship => new OnScreenShip { IsActive = true, ShipObject = ship.SceneObject })];

    void Place()
    {
        var area = window.ScreenRect;
        for (var i = 0; i < fleet.Children.Count; i++)
        {
            var point = new Vector2(area.Min.X + area.Width * (i + 0.5f) / fleet.Children.Count, area.Center.Y);
            fleet.Children[i].Position = view.ScreenToWorld(new Vector3(point, -view.Transform.Position.Z));
        }

        dragging.InitialiseSlots(OnScreen());
    }

    void ShowOrder() => order.Text = string.Join(", ", fleet.Children.Select(static ship => ship.Name));
}
