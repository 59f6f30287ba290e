using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A quick scan beside what was scanned.</summary>
public abstract class QuickScanAbstractData : IDisposable
{
    /// <summary>What the target holds.</summary>
    public List<ResourceData> ResourceDataList { get; set; }

    /// <summary>How long the player's fleet needs to get there.</summary>
    public TimerDataContext TimerDataContext { get; set; }

    public abstract QuickScanTargetType TargetType { get; }
    public abstract NodeAddress Address { get; }

    public virtual void Dispose() => ResourceDataList = null;
}

public abstract class QuickScanAbstractData<TScanResult, TTargetData> : QuickScanAbstractData
{
    public TScanResult ScanResult { get; protected set; }
    public TTargetData TargetData { get; protected set; }
}
