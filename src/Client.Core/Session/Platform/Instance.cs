using System;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexPlatform.Models;

/// <summary>One server of the game, a world of its own.</summary>
public sealed partial class Instance : IReactiveObservable
{
    public static class DirtyFlagsConst
    {
        public const int Status = 1;
        public const int Maintenance = 2;
        public const int TransferState = 4;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public InstanceStatus InstanceStatus => (InstanceStatus)Status;
    public bool IsClosed => InstanceStatus == InstanceStatus.Closed;
    public bool IsDefault => InstanceStatus == InstanceStatus.Default;
    public bool IsActiveOrDefault => InstanceStatus is InstanceStatus.Active or InstanceStatus.Default;
    public bool InMaintenance => Maintenance != 0;
    public DateTime MaintenanceEndTimeStamp => DateTime.UnixEpoch.AddSeconds(Maintenance);
    public bool CanTransferIn => PlayerTransferState is { TransferIn: true } && !InMaintenance;
    public bool CanTransferOut => PlayerTransferState is { TransferOut: true };

    /// <summary>Tells the listeners in one call what a refresh has changed.</summary>
    public void CheckReactivityStatus(uint oldStatus, long oldMaintenanceStatus, bool oldTransferInState, bool oldTransferOutState)
    {
        if ((uint)Status != oldStatus)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConst.Status);
        if (Maintenance != oldMaintenanceStatus)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConst.Maintenance);
        if (PlayerTransferState is { } transfer && (transfer.TransferIn != oldTransferInState || transfer.TransferOut != oldTransferOutState))
            DirtyFlagsObservable.SetFlag(DirtyFlagsConst.TransferState);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}

public enum InstanceStatus
{
    Closed, Active, Registration, Default
}

public sealed partial class CacheHints
{
    public bool TryGetCacheInfo(string sectionName, [NotNullWhen(true)] out TranslationCacheUpdate? info) =>
        (info = TranslationCacheUpdate.FirstOrDefault(update => update.Section == sectionName)) != null;
}
