using System.Collections.Generic;

namespace Vantro.Networking.Core;

public class NetworkConfig
{
    /// <summary>Base URLs by endpoint id.</summary>
    public Dictionary<string, string> Endpoints { get; } = new();
}
