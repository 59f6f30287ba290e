using System;
using System.Collections.Generic;
using System.Collections.ObjectModel;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What has to be asked for before the services of a territory are known, in this order.</summary>
public enum ServiceDataRequestFlowStatus
{
    AllianceInventory, ServiceSlots, ActiveServices
}

/// <summary>The services of one territory. Screens hold the list while it fills.</summary>
public class TerritoryCaptureServiceListData : Collection<TerritoryCaptureServiceData>, IMutableNetworkData, IReactiveObservable
{
    public static class ServiceListDirtyFlags
    {
        public const int Length = 1;
        public const int SERVICE_LIST = 1;
        public const int FETCH_STATUS = 2;
        public const int Everything = -1;
    }

    /// <summary>How far the questions are.</summary>
    public class ServicesRequestState : IMutableNetworkData
    {
        readonly DataStatus[] _fetchDataStatus = new DataStatus[Enum.GetValues<ServiceDataRequestFlowStatus>().Length];

        public ServicesRequestState() => Reset();

        public GSError? Error { get; set; }
        public ServiceDataRequestFlowStatus CurrentRequestState { get; set; }
        public bool IsServiceSlotsInProgress => _fetchDataStatus[(int)ServiceDataRequestFlowStatus.ServiceSlots] == DataStatus.Loading;

        public DataStatus FetchStatus
        {
            get => _fetchDataStatus[(int)CurrentRequestState];
            set => _fetchDataStatus[(int)CurrentRequestState] = value;
        }

        public void SetFetchStatus(DataStatus dataStatus) => FetchStatus = dataStatus;

        public void Reset()
        {
            CurrentRequestState = ServiceDataRequestFlowStatus.AllianceInventory;
            _fetchDataStatus[(int)ServiceDataRequestFlowStatus.AllianceInventory] = _fetchDataStatus[(int)ServiceDataRequestFlowStatus.ServiceSlots] = DataStatus.Unknown;
            Error = null;
        }
    }

    public ServicesRequestState RequestState { get; } = new();
    public long TerritoryId { get; set; }
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    public DataStatus FetchStatus
    {
        get => RequestState.FetchStatus;
        set => SetFetchStatus(value);
    }

    /// <summary>An error, and the end of all questions, holds for each service too.</summary>
    public void SetFetchStatus(DataStatus dataStatus)
    {
        RequestState.SetFetchStatus(dataStatus);
        if (dataStatus == DataStatus.Error || dataStatus == DataStatus.Done && RequestState.CurrentRequestState == ServiceDataRequestFlowStatus.ActiveServices)
        {
            foreach (var service in this)
                service?.SetFetchStatus(dataStatus);
        }

        DirtyFlagsObservable.SetFlag(ServiceListDirtyFlags.FETCH_STATUS);
    }

    /// <summary>Finds a service, which may stand here twice: as it is now, and as the next to come.</summary>
    /// <param name="serviceStatus">One that has it comes first.</param>
    public TerritoryCaptureServiceData? FindService(long serviceId, TerritoryServiceStatus? serviceStatus = null) =>
        this.LastOrDefault(service => service?.Id == serviceId && service.TerritoryServiceStatus == serviceStatus) ?? this.LastOrDefault(service => service?.Id == serviceId);

    public void AddRange(IEnumerable<TerritoryCaptureServiceData> services)
    {
        ((List<TerritoryCaptureServiceData>)Items).AddRange(services);
        TellChange();
    }

    public void ResetAndClear()
    {
        RequestState.Reset();
        Clear();
    }

    protected override void InsertItem(int index, TerritoryCaptureServiceData item)
    {
        base.InsertItem(index, item);
        TellChange();
    }

    protected override void RemoveItem(int index)
    {
        base.RemoveItem(index);
        TellChange();
    }

    protected override void ClearItems()
    {
        base.ClearItems();
        TellChange();
    }

    void TellChange() => DirtyFlagsObservable.SetFlag(ServiceListDirtyFlags.SERVICE_LIST);
}
