using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Finds the graphics under a point.</summary>
internal static class GraphicRaycast
{
    /// <summary>Appends them, the front-most first.</summary>
    public static void Append(Vector2 point, List<UiHit> hits)
    {
        var order = CanvasTree.Order;
        for (var s = order.Count - 1; s >= 0; s--)
        {
            var sheet = order[s];
            if (sheet.Camera is { Target: not null })
            {
                continue;
            }

            for (var i = sheet.Elements.Count - 1; i >= 0; i--)
            {
                var graphic = sheet.Elements[i];
                if (graphic.RaycastTarget && IsHit(graphic, point))
                {
                    hits.Add(new UiHit(graphic.SceneObject, point, sheet.Camera is null, sheet.Layer, sheet.SortingOrder, graphic.UiTransform!.Depth,
                        IsLeaving: graphic.Place.Group?.IsLeaving == true));
                }
            }
        }
    }

    private static bool IsHit(Graphic graphic, Vector2 point)
    {
        var place = graphic.Place;
        return place.Canvas!.Raycasts && graphic.IsHit(point) && place.Mask?.Clip.Contains(point) != false
            && place.Group?.CatchesRays != false && PassesFilters(graphic.Transform, point);
    }

    private static bool PassesFilters(Transform at, Vector2 point)
    {
        for (Transform? t = at; t is not null; t = t.Parent)
        {
            var parts = t.SceneObject.Components;
            for (var i = 1; i < parts.Count; i++)
            {
                if (parts[i] is IRaycastFilter filter and Behaviour { IsActiveAndEnabled: true } && !filter.IsRaycastValid(point))
                {
                    return false;
                }
            }
        }

        return true;
    }
}
