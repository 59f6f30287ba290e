using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.UI;

[NotBuilt]
public class ScreenManager
{
    public static ScreenManager Instance { get; } = new();
    public static GenericLoadAndShowUI BlockingSpinner => null;
    public static Camera MainUICamera => null;

    public CanvasController Show(SceneObject template, object dataContext, UIPriority desiredPriority, bool instant, int entryPoint, UIFrame frame) => null;

    public void ForceDismiss(CanvasController controller)
    {
    }
}
