namespace Vantro.Orvex.Navigation;

/// <summary>A component that hears when its object comes into the camera's view and when it leaves it.</summary>
public interface INavigationVisibility
{
    void OnVisibilityChanged(bool isVisible);
}
