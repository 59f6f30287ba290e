namespace Vantro.Orvex.Navigation;

/// <summary>Marks a place where much happens. What it shows stands in its template.</summary>
public class NavigationHotSpotEntityWidget : Widget<HotSpotData>;
