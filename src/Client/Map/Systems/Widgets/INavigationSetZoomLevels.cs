namespace Vantro.Orvex.Navigation;

/// <summary>A part of a label that shows at some zoom levels only. Each call decides anew whether it shows now.</summary>
public interface INavigationSetZoomLevels
{
    void AddZoomLevel(ZoomLevels zoomLevel);
    void RemoveZoomLevel(ZoomLevels zoomLevel);
}
