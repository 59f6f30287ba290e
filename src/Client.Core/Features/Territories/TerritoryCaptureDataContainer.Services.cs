/*
 * Tracks the services of each territory in two forms: lists of entries that each have a status,
 * and one set with the ids of the active services. Replies arrive in the Take overloads and pushes
 * in Follow, which set the status of the entries and keep the set up to date. Lists and entries
 * are made on demand from the specs, so the static territory data has to be in before they can be
 * found or created.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What can be switched on in each territory, and what the player's alliance has on.</summary>
public partial class TerritoryCaptureDataContainer
{
    /// <summary>
    /// By territory id. A missing key only means that nobody has needed the list yet;
    /// TryGetTerritoryServiceListData creates it.
    /// </summary>
    readonly Dictionary<long, TerritoryCaptureServiceListData> _territoryServiceData = [];
    /// <summary>
    /// By service id, replaced as a whole with the static data. A service without a spec here can't
    /// get an entry.
    /// </summary>
    Dictionary<long, TerritoryServiceSpec> _territoryServiceSpecs = [];

    /// <summary>Null until somebody has asked.</summary>
    HashSet<long>? _activeTerritoryServicesIdsCached;

    /// <summary>The last answer, until it is read.</summary>
    public CanActivateTerritoryServiceResponse? CanActivateTerritoryData { get; private set; }

    public void ClearCanActivateServiceData() => CanActivateTerritoryData = null;

    public void ClearAllTerritoryServiceData()
    {
        // The specs and the set of active ids stay, so the lists can be built again on demand.
        _territoryServiceData.Clear();
        ClearCanActivateServiceData();
    }

    /// <summary>Forgets the services of the alliance that the player has left.</summary>
    public void ForgetActiveServices() => _activeTerritoryServicesIdsCached = null;

    /// <summary>False before it is known; then somebody has to ask.</summary>
    public bool TryGetIsServiceActive(long id, out bool value)
    {
        // Read before the next line creates the set. The first call after a reset therefore
        // returns false, and later ones return true, with value false for each id until a reply or
        // push adds it.
        var isKnown = _activeTerritoryServicesIdsCached != null;
        value = (_activeTerritoryServicesIdsCached ??= []).Contains(id);
        return isKnown;
    }

    public bool TryGetTerritoryServiceListData(long territoryId, [NotNullWhen(true)] out TerritoryCaptureServiceListData? servicesData)
    {
        servicesData = null;
        if (!TerritoriesLoaded)
        {
            Debug.LogError("TerritoryCaptureDataContainer:TryGetTerritoryServiceData() Territory static data is not yet Loaded!");
            return false;
        }

        if (!_territories.ContainsKey(territoryId))
        {
            Debug.LogErrorFormat("TerritoryCaptureDataContainer:TryGetTerritoryServiceData() {0} is not a valid Territory ID", territoryId);
            return false;
        }

        // A valid territory without a list gets an empty one that is stored at once, so later
        // callers share the same object. True thus doesn't mean that there are services in it.
        if (!_territoryServiceData.TryGetValue(territoryId, out servicesData))
            _territoryServiceData[territoryId] = servicesData = new TerritoryCaptureServiceListData { TerritoryId = territoryId };
        return true;
    }

    /// <summary>Takes over what the server has agreed to.</summary>
    public bool TryActivateService(long territoryId, long serviceId)
    {
        // This also creates an entry if the service has none yet, and fails for an unknown
        // territory or a service without a spec.
        if (!TryGetTerritoryServiceData(territoryId, serviceId, TerritoryServiceStatus.Available, out var service))
            return false;

        // The push may have been quicker.
        if (_territoryServiceData[territoryId].FindService(serviceId, TerritoryServiceStatus.Active)?.TerritoryServiceStatus == TerritoryServiceStatus.Active)
            return true;

        // The entry is judged by its own status, not by the one that was asked for in the search.
        if (service.TerritoryServiceStatus != TerritoryServiceStatus.Available)
        {
            Debug.LogError("Trying to activate a Service which is not in Available state is illegal.");
            return false;
        }

        service.TerritoryServiceStatus = TerritoryServiceStatus.Active;
        return true;
    }

    public void UpdateServiceCosts()
    {
        // Goes through the entries of all territories, since one change in the inventory can
        // affect the costs of many services.
        foreach (var service in _territoryServiceData.Values.SelectMany(static list => list))
            service.UpdateCosts(inventoryService);
    }

    public void ParseServiceActivatedJson(bool incrementalJsonParsing, RealtimeDataPayload rawData) =>
        Follow(incrementalJsonParsing, rawData, TerritoryServiceStatus.Available, TerritoryServiceStatus.Active);

    public void ParseServiceDeactivatedJson(bool incrementalJsonParsing, RealtimeDataPayload rawData) =>
        Follow(incrementalJsonParsing, rawData, TerritoryServiceStatus.Active, TerritoryServiceStatus.Available);

    /// <summary>
    /// Moves each service that the push names from one status to the other. The set of ids is
    /// changed even when the territory has no list; a list is neither created nor reported as
    /// missing here.
    /// </summary>
    void Follow(bool incrementalJsonParsing, RealtimeDataPayload rawData, TerritoryServiceStatus from, TerritoryServiceStatus to)
    {
        // Nobody has asked yet: the first answer will say it all.
        if (_activeTerritoryServicesIdsCached == null
            || !RealtimeJsonHelper.TryParseJsonData<TerritoryCaptureServiceUpdateJson>(incrementalJsonParsing, rawData.Data, out var json))
            return;

        foreach (var (territory, services) in json.UpdatedServicesJson ?? [])
        {
            foreach (var id in services.Select(static service => service.ServiceId))
            {
                if (to == TerritoryServiceStatus.Active)
                    _activeTerritoryServicesIdsCached.Add(id);
                else
                    _activeTerritoryServicesIdsCached.Remove(id);

                // An Upcoming entry stands for a later offer, so it keeps its status whatever
                // happens to the current one.
                if (_territoryServiceData.GetValueOrDefault(territory)?.FindService(id, from) is { TerritoryServiceStatus: not TerritoryServiceStatus.Upcoming } service)
                    service.TerritoryServiceStatus = to;
            }
        }
    }

    void Take(ActiveTerritoryServicesResponse reply)
    {
        // The reply is complete, so the set is replaced, not added to; ids of all territories go
        // into it together.
        _activeTerritoryServicesIdsCached = [.. reply.ActiveServices.Values.SelectMany(static territory => territory.Services).Select(static service => service.ServiceId)];
        foreach (var (territory, services) in _territoryServiceData)
        {
            var active = reply.ActiveServices.GetValueOrDefault(territory);
            foreach (var service in services)
            {
                // With entries 1 Available, 2 Active and 3 Upcoming, and a reply that lists 1 and
                // 3, the result is 1 Active, 2 Available and 3 still Upcoming. A territory that
                // the reply leaves out has its Active entries set to Available.
                if (active?.TryGetService(service.Id, out _) == true && service.TerritoryServiceStatus != TerritoryServiceStatus.Upcoming)
                    service.TerritoryServiceStatus = TerritoryServiceStatus.Active;
                else if (service.TerritoryServiceStatus == TerritoryServiceStatus.Active)
                    service.TerritoryServiceStatus = TerritoryServiceStatus.Available;
            }
        }

        eventsContainer.CacheRegenerated();
    }

    void Take(TerritoryServiceSlotsResponse reply)
    {
        // An id of 0 means that the slot offers nothing of that kind. One slot can have both ids
        // and is then handled in both loops.
        foreach (var slot in reply.TerritoryServiceSlots.Where(static slot => slot.AvailableService != 0))
            Offer(reply.TerritoryId, slot.AvailableService, TerritoryServiceStatus.Available);
        foreach (var slot in reply.TerritoryServiceSlots.Where(static slot => slot.UpcomingService != 0))
            Offer(reply.TerritoryId, slot.UpcomingService, TerritoryServiceStatus.Upcoming);
    }

    /// <summary>A service that is offered now and again next has an entry for each.</summary>
    void Offer(long territory, long id, TerritoryServiceStatus status)
    {
        if (!TryGetTerritoryServiceData(territory, id, TerritoryServiceStatus.Unknown, out var service))
        {
            Debug.LogErrorFormat("TerritoryCaptureDataContainer::ParseTerritoryServiceSlots() Failed to get the ServiceData {0}.{1}", territory, id);
            return;
        }

        // Says whether the entry found belongs to the other kind of offer. If service 5 is
        // Available and is now offered as Upcoming, overwriting its status would lose the current
        // offer, so it gets a second entry. An entry of neither kind is reused.
        var isOther = status == TerritoryServiceStatus.Upcoming
            ? service.TerritoryServiceStatus is TerritoryServiceStatus.Available or TerritoryServiceStatus.Active
            : service.TerritoryServiceStatus == TerritoryServiceStatus.Upcoming;
        if (isOther)
        {
            service = CreateNewTerritoryServiceData(id);
            if (service == null)
                return;
            // The list is sure to exist, because the successful lookup above has created it if
            // need be.
            _territoryServiceData[territory].Add(service);
        }

        service.TerritoryServiceStatus = status;
    }

    /// <summary>
    /// Finds the entry, or creates one and adds it to the list. False means that the territories
    /// aren't loaded, or that the territory or the spec is unknown; each case has been logged by
    /// then.
    /// </summary>
    bool TryGetTerritoryServiceData(long territoryId, long serviceId, TerritoryServiceStatus serviceStatus, [NotNullWhen(true)] out TerritoryCaptureServiceData? data)
    {
        data = null;
        if (!TryGetTerritoryServiceListData(territoryId, out var list))
            return false;

        data = list.FindService(serviceId, serviceStatus);
        if (data == null && (data = CreateNewTerritoryServiceData(serviceId)) != null)
            list.Add(data);
        return data != null;
    }

    /// <summary>
    /// Only builds the entry; the caller has to add it to a list and set its status.
    /// </summary>
    TerritoryCaptureServiceData? CreateNewTerritoryServiceData(long serviceId)
    {
        if (!_territoryServiceSpecs.TryGetValue(serviceId, out var spec))
        {
            Debug.LogErrorFormat("TerritoryCaptureDataContainer:TryCreateNewTerritoryServiceData() Failed to find the TerritoryService Spec {0}", serviceId);
            return null;
        }

        var service = new TerritoryCaptureServiceData { Spec = spec };
        service.ResolveReferences(buffService, resourcesService, specService, inventoryService, allianceService);
        return service;
    }
}
