#nullable disable
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>Has an object look as its zoom level asks, once it is seen again.</summary>
public class NavigationLODEventHandler : BaseNavigationEventHandler
{
    [Stored] NavigationLOD _navigationLod;

    public override void Evaluate()
    {
        IsVisible = AreAllHandlersVisible;
        if (IsVisible)
            _navigationLod.ForceUpdate();
    }
}
