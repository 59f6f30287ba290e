using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.HUD;

/// <summary>One resource of the bar at the top.</summary>
[NotBuilt]
public class HudResourceWidget : Widget<HudResourceData>;
