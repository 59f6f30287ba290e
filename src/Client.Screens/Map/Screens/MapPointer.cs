using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>Arrows that point to places beyond the edge of the map's view.</summary>
static class MapPointer
{
    /// <param name="place">On the map, as its records have it.</param>
    /// <param name="direction">On the screen, from its middle.</param>
    public static bool IsOutOfView(NavigationManager map, Vector3 place, out Vector2 direction)
    {
        var clip = Vector4.Transform(new Vector4(map.ViewData.Place(place), 1), map.NavigationCamera.NavZoomCamera.SceneCamera.ViewProjection);
        var screen = new Vector2(clip.X, clip.Y) / MathF.Abs(clip.W);
        direction = screen * Screen.Size;
        return clip.W <= 0 || MathF.Abs(screen.X) > 1 || MathF.Abs(screen.Y) > 1;
    }

    /// <param name="direction">On the screen.</param>
    public static void Turn(Transform arrow, Vector2 direction) =>
        arrow.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(direction.Y, direction.X * Fonts.Side));
}
