using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Engine.Input;

namespace Vantro.Client.UI;

public static class RaycastTouchValidator
{
    /// <summary>True for a touch with nothing of the user interface under it, which the scene may have.</summary>
    public static bool RayCastBlockersNotValid(Touch touch) =>
        EventSystem.Current is not { } events || events.Raycast(touch.Position) == null;
}
