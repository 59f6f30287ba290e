using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A station that keeps its latest detailed scan.</summary>
public interface IStarbaseDetailedScanData
{
    Action? OnUpdate { get; set; }
    StarbaseDetailedScan? DetailedScanData { get; set; }
}
