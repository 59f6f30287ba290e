#nullable disable
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Navigation;

/// <summary>Shows and hides a part of the interface at once.</summary>
public class NavigationCanvasAlphaZeroEventHandler : BaseNavigationEventHandler
{
    [Stored] CanvasGroup _canvasGroup;

    public override void Evaluate()
    {
        var isVisible = AreAllHandlersVisible;
        _canvasGroup.Alpha = isVisible ? 1 : 0;
        IsVisible = isVisible;
    }
}
