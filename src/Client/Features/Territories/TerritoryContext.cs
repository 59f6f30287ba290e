using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A territory, for the widgets that tell about it.</summary>
[NotBuilt]
public class TerritoryContext(Territory territory)
{
    public Territory Territory { get; } = territory;
}
