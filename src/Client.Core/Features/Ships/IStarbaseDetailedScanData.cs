using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A station that keeps its latest detailed scan.</summary>
public interface IStarbaseDetailedScanData
{
    event Action? OnUpdate;
    StarbaseDetailedScan? DetailedScanData { get; set; }
}
