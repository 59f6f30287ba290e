using System.Linq;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Brackets around a ship or a station: the element covers what the object covers on the screen. It hangs in the lower left corner.</summary>
public class UIMeshBrackets : Behaviour
{
    static readonly Rect OffScreen = new(-999, 999, 10, 10);

    [Stored] public Camera cam;

    Bounds _fullBounds;

    protected override void OnLateUpdate()
    {
        var area = GUIRectWithObject(_fullBounds, cam);
        UiTransform!.AnchoredPosition = area.Min;
        UiTransform.SetSize(area.Size);
    }

    public void SetTarget(SceneObject targetObject) =>
        _fullBounds = targetObject.GetComponentsInChildren<Renderer>().Select(static renderer => renderer.Bounds).DefaultIfEmpty().Aggregate(static (all, next) => all.Including(next));

    /// <summary>Measures in units of the canvas. Far away for what can't be seen, or only from within.</summary>
    public Rect GUIRectWithObject(Bounds bounds, Camera camera)
    {
        if (camera.WorldToScreen(bounds.Center).Z < 0)
            return OffScreen;

        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        for (var corner = 0; corner < 8; corner++)
        {
            var side = new Vector3(Sign(corner, 1), Sign(corner, 2), Sign(corner, 4));
            var point = camera.WorldToScreen(bounds.Center + bounds.Extents * side);
            min = Vector2.Min(min, new Vector2(point.X, point.Y));
            max = Vector2.Max(max, new Vector2(point.X, point.Y));
        }

        var size = max - min;
        if (size.X > Screen.Size.X * 2 || size.Y > Screen.Size.Y * 2)
            return OffScreen;

        var scale = Transform.WorldScale.X;
        return new Rect(min / scale, size / scale);

        static int Sign(int corner, int axis) => (corner & axis) == 0 ? -1 : 1;
    }
}
