using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationOverlayCanvas : Behaviour
{
    public CanvasController Controller => null;
}
