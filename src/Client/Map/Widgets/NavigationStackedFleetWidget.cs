using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>Counts fleets that stand on one spot. What it shows stands in its template.</summary>
public class NavigationStackedFleetWidget : Widget<StackedFleetData>;
