#nullable enable
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.AR;

/// <summary>What the player looks at through his camera.</summary>
public class ArContext
{
    public IShip? Ship { get; set; }
}
