using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>The territory that a system belongs to, on the planet of its embassy.</summary>
[NotBuilt]
public class TerritoryNavigationEmbassyWidget : Widget<NodeAddress>;
