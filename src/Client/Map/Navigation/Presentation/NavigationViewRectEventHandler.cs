namespace Vantro.Orvex.Navigation;

/// <summary>Is visible while its object is in the camera's view.</summary>
public class NavigationViewRectEventHandler : BaseNavigationEventHandler, INavigationVisibility
{
    public void OnVisibilityChanged(bool isVisible) => IsVisible = isVisible;
}
