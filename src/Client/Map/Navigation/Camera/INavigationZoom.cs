namespace Vantro.Orvex.Navigation;

/// <summary>Looks different from near and from far.</summary>
public interface INavigationZoom
{
    void OnZoomChanged(ZoomLevels level);
}
