/*
 * Decides whether something counts as seen: it must be active, and no CanvasGroup on it or on an
 * ancestor may have an alpha of zero or less.
 */
namespace Halvane.Tessaro;

public static class GraphicExtensions
{
    public static bool IsVisible(this Graphic? graphic) => graphic != null && graphic.IsActiveAndEnabled && !IsFaded(graphic.Transform);

    public static bool IsVisible(this SceneObject? target) => target != null && target.ActiveInHierarchy && !IsFaded(target.Transform);

    static bool IsFaded(Transform? at)
    {
        for (; at != null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<CanvasGroup>() is { Alpha: <= 0 })
                return true;
        }

        return false;
    }
}
