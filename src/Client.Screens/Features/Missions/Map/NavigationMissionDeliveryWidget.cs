namespace Vantro.Orvex.Navigation;

/// <summary>Marks where a mission wants something brought. What it shows stands in its template.</summary>
public class NavigationMissionDeliveryWidget : Widget<MissionIconData>;
