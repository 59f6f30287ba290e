namespace Vantro.Orvex.Starbase;

/// <summary>Holds what floats over a scene. There, too, the wheel zooms the scene.</summary>
public class SceneZoom : Behaviour, IScrollHandler
{
    public void OnScroll(PointerEvent e) => Touches.Pinch(e.Position, e.Scroll.Y);
}
