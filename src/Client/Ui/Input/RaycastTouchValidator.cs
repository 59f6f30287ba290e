using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Tells whether a touch is for the screens or for the scene behind them.</summary>
public static class RaycastTouchValidator
{
    /// <summary>True where nothing of the user interface lies, so that the scene may have the touch.</summary>
    public static bool RayCastBlockersNotValid(Vector2 touchPosition) =>
        EventSystem.Current == null || EventSystem.Current.CachedRaycast(touchPosition).Count == 0;

    public static bool RayCastBlockersNotValid(Touch touch) => RayCastBlockersNotValid(touch.Position) && (EventSystem.Current == null || !EventSystem.Current.Owns(touch));
    public static bool RayCastBlockersValid(Vector2 touchPosition) => !RayCastBlockersNotValid(touchPosition);
    public static bool IsFTUERaycastValid(Touch touch) => !TutorialManager.IsBlockingInput;
    public static bool IsNobodysDrag(Touch touch) => EventSystem.Current == null || UiEvents.ListenerAbove<IKeepsDrags>(EventSystem.Current.Raycast(touch.Position)?.Target) == null;
}
