namespace Vantro.Orvex.Navigation;

/// <summary>Marks where a mission leads. What it shows stands in its template.</summary>
public class NavigationMissionLocationWidget : PoiWidget<MissionIconData>;
