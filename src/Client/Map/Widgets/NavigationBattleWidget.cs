using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>Marks a fleet that fights. What it shows stands in its template.</summary>
public class NavigationBattleWidget : Widget<FleetDeployedData>;
