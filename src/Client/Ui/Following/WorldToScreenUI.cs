using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Keeps its element over one object of the scene. The element hangs in the lower left corner of the screen.</summary>
public class WorldToScreenUI : Behaviour
{
    static readonly Vector2 OffScreen = new(-1000, -1000);

    [Stored] public Camera Camera;
    [Stored] public Transform Target;

    /// <summary>Pixels between the target and the element.</summary>
    [Stored] public Vector2 OffsetPosition;

    /// <summary>An element whose scale is that of the canvas.</summary>
    [Stored] public RectTransform CanvasScalerRect;

    /// <summary>Suits targets that move in an update themselves.</summary>
    [Stored] public bool DoLate;

    protected override void OnUpdate()
    {
        if (!DoLate)
            Place();
    }

    protected override void OnLateUpdate()
    {
        if (DoLate)
            Place();
    }

    void Place()
    {
        var point = Camera.WorldToScreen(Target.Position);
        var scale = CanvasScalerRect.LocalScale.X;
        UiTransform!.AnchoredPosition = point.Z > 0 ? (new Vector2(point.X, point.Y) + OffsetPosition) / scale : OffScreen;
    }
}
