using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>A quick scan beside what was scanned.</summary>
public abstract class QuickScanAbstractData : IDisposable
{
    /// <summary>What the target holds.</summary>
    public List<ResourceData>? ResourceDataList { get; set; }

    /// <summary>How long the player's fleet needs to get there.</summary>
    public TimerDataContext? TimerDataContext { get; set; }

    public abstract QuickScanTargetType TargetType { get; }
    public abstract NodeAddress Address { get; }

    public virtual void Dispose() => ResourceDataList = null;
}

public abstract class QuickScanAbstractData<TScanResult, TTargetData> : QuickScanAbstractData where TScanResult : QuickScanResult
{
    public TScanResult? ScanResult { get; protected set; }
    [AllowNull]
    public TTargetData TargetData { get; protected set; } = default;

    /// <summary>The result as this view's own kind.</summary>
    protected TScanResult? ResultFor(QuickScanResult? quickScanResult)
    {
        ArgumentNullException.ThrowIfNull(quickScanResult);
        if (quickScanResult.TargetType != TargetType)
            throw new ScanningException($"A {TargetType} was scanned, but the answer is about a {quickScanResult.TargetType}");
        return quickScanResult as TScanResult;
    }
}
