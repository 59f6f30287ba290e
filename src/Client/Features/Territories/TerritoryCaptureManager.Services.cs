using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Flow = Vantro.OrvexServer.Models.ServiceDataRequestFlowStatus;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>
/// Fetches the services of the territories that screens show: the alliance's bank once, then the slots of one territory after the other, then what is on in all of them.
/// </summary>
public partial class TerritoryCaptureManager
{
    readonly List<TerritoryCaptureServiceListData> _inProgressRequestStates = [];
    bool _allianceInventoryRequestInProgress;
    bool _activeServicesRequestInProgress;

    /// <summary>The lists are there at once, and fill.</summary>
    /// <param name="forceFetch">Also what is known already.</param>
    public List<TerritoryCaptureServiceListData> GetTerritoryServiceData(IEnumerable<long> territoryIds, bool forceFetch)
    {
        var lists = new List<TerritoryCaptureServiceListData>();
        foreach (var id in territoryIds)
        {
            if (!TryGetTerritoryServiceListData(id, out var list))
                continue;

            lists.Add(list);
            if (!forceFetch && list.FetchStatus is not (DataStatus.Unknown or DataStatus.Error))
                continue;

            if (list.FetchStatus == DataStatus.Error)
                list.ResetAndClear();
            if (!_inProgressRequestStates.Contains(list))
                _inProgressRequestStates.Add(list);
        }

        return lists;
    }

    public bool TryGetTerritoryServiceListData(long territoryId, [NotNullWhen(true)] out TerritoryCaptureServiceListData? listData)
    {
        listData = null;
        return Service?.TryGetTerritoryServiceListData(territoryId, out listData) == true;
    }

    /// <summary>Nobody waits any longer for lists that are gone.</summary>
    public void ClearTerritoryServiceData()
    {
        ResetServiceRequests();
        Service?.ClearAllTerritoryServiceData();
    }

    public void RequestActiveServices(CallbackContainer<int>? callbacks) => Service?.RequestActiveServices(callbacks);
    public void RequestServiceSlots(long territoryId, CallbackContainer<int>? callbacks) => Service?.RequestServiceSlots(territoryId, callbacks);

    public void RequestCanActivateTerritoryService(long territoryId, long serviceId, CallbackContainer<CanActivateTerritoryServiceResponse>? callbacks) =>
        Service?.RequestCanActivateTerritoryService(territoryId, serviceId, callbacks);

    public void RequestActivateTerritoryService(long territoryId, long serviceId, CallbackContainer<int>? callbacks) => Service?.RequestActivateTerritoryService(territoryId, serviceId, callbacks);

    static void Set(TerritoryCaptureServiceListData list, Flow step, DataStatus status)
    {
        list.RequestState.CurrentRequestState = step;
        list.SetFetchStatus(status);
    }

    static void Fail(TerritoryCaptureServiceListData list, GSError? error)
    {
        list.RequestState.Error = error;
        list.SetFetchStatus(DataStatus.Error);
    }

    void OnActiveServicesCacheBuilt()
    {
        if (!_keepServiceDataOnEnter.Contains(Sections.CurrentSection) && _inProgressRequestStates.Count == 0)
            ClearTerritoryServiceData();
    }

    void ResetServiceRequests()
    {
        _inProgressRequestStates.Clear();
        _allianceInventoryRequestInProgress = _activeServicesRequestInProgress = false;
    }

    /// <summary>Sends at most one request a frame.</summary>
    void UpdateServiceRequests()
    {
        if (_inProgressRequestStates.Count == 0 || _allianceInventoryRequestInProgress || _activeServicesRequestInProgress
            || _inProgressRequestStates.Exists(static list => list.RequestState.IsServiceSlotsInProgress))
            return;

        var isMember = LocalAllianceId != 0;
        var beginners = _inProgressRequestStates.FindAll(static list => list.RequestState.CurrentRequestState == Flow.AllianceInventory && list.FetchStatus != DataStatus.Done);
        if (beginners.Count > 0)
        {
            if (!isMember || Alliances.AllianceInventory != null)
                beginners.ForEach(static list => Set(list, Flow.AllianceInventory, DataStatus.Done));
            else
            {
                FetchInventory(beginners);
                return;
            }
        }

        if (_inProgressRequestStates.Find(static list => list.RequestState.CurrentRequestState != Flow.ActiveServices) is { } next)
            FetchSlots(next);
        else if (isMember)
            FetchActive([.. _inProgressRequestStates]);
        else
        {
            _inProgressRequestStates.ForEach(static list => list.SetFetchStatus(DataStatus.Done));
            ResetServiceRequests();
        }
    }

    void FetchInventory(List<TerritoryCaptureServiceListData> lists)
    {
        _allianceInventoryRequestInProgress = true;
        lists.ForEach(static list => Set(list, Flow.AllianceInventory, DataStatus.Loading));
        Alliances.RequestAllianceInventory(new CallbackContainer<List<InventoryItem>>(_ =>
        {
            _allianceInventoryRequestInProgress = false;
            lists.ForEach(static list => list.SetFetchStatus(DataStatus.Done));
        }, error =>
        {
            lists.ForEach(list => Fail(list, error));
            ResetServiceRequests();
        }));
    }

    /// <summary>A request that fails leaves the queue; the others go on.</summary>
    void FetchSlots(TerritoryCaptureServiceListData list)
    {
        Set(list, Flow.ServiceSlots, DataStatus.Loading);
        RequestServiceSlots(list.TerritoryId, new CallbackContainer<int>(_ =>
        {
            list.SetFetchStatus(DataStatus.Done);
            list.RequestState.CurrentRequestState = Flow.ActiveServices;
        }, error =>
        {
            Fail(list, error);
            _inProgressRequestStates.Remove(list);
        }));
    }

    void FetchActive(List<TerritoryCaptureServiceListData> lists)
    {
        _activeServicesRequestInProgress = true;
        lists.ForEach(static list => list.SetFetchStatus(DataStatus.Loading));
        RequestActiveServices(new CallbackContainer<int>(_ => End(static list => list.SetFetchStatus(DataStatus.Done)), error => End(list => Fail(list, error))));

        void End(Action<TerritoryCaptureServiceListData> end)
        {
            lists.ForEach(end);
            _activeServicesRequestInProgress = false;
            _inProgressRequestStates.RemoveAll(lists.Contains);
        }
    }
}
