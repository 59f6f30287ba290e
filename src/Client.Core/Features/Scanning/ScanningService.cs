using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Finds out what something on the map holds before the player goes there. Quick scans tell about fleets, stations, planets and
/// systems, detailed ones what defends a station.
/// </summary>
public partial class ScanningService : GSService
{
    const int TargetMissingCode = 2;
    const string ScanCategory = "scan";
    const int NoTime = -1;

    readonly ScanningServiceDataContainer _dataContainer = new();

    int _scanningStarbases;

    public ScanningService(ServerContext ctx) : base(ctx) => ListenToPushes();

    public bool IsScanningStarBases => _scanningStarbases > 0;

    DeploymentService DeploymentService => field ??= Services.GetRequiredService<DeploymentService>();
    SystemService SystemService => field ??= Services.GetRequiredService<SystemService>();
    FleetService FleetService => field ??= Services.GetRequiredService<FleetService>();
    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    OfficerService OfficerService => field ??= Services.GetRequiredService<OfficerService>();
    FactionsService FactionsService => field ??= Services.GetRequiredService<FactionsService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    GameWorldService GameWorldService => field ??= Services.GetRequiredService<GameWorldService>();
    StarbaseService StarbaseService => field ??= Services.GetRequiredService<StarbaseService>();
    UserProfileService UserProfileService => field ??= Services.GetRequiredService<UserProfileService>();

    /// <param name="targetId">A number, or the text that names a station's owner.</param>
    public void QuickScan(long fleetId, QuickScanTargetType targetType, object targetId, CallbackContainer<QuickScanAbstractData> callbacks)
    {
        switch (targetType)
        {
            case QuickScanTargetType.FLEET:
                QuickScanFleet(fleetId, (long)targetId, callbacks);
                break;
            case QuickScanTargetType.STARBASE:
                QuickScanStarbase(fleetId, (string)targetId, callbacks);
                break;
            case QuickScanTargetType.PLANET:
                QuickScanPlanet(fleetId, (long)targetId, callbacks);
                break;
            case QuickScanTargetType.SYSTEM:
                QuickScanSystem(fleetId, (long)targetId, callbacks);
                break;
            default:
                callbacks?.OnError?.Invoke(new GSError(-1, "Unknown scan target type.", "NONE", "", GSError.ErrorType.CLIENT, "", 0));
                break;
        }
    }

    public void QuickScanFleet(long fleetId, long targetFleetId, CallbackContainer<QuickScanAbstractData> callbacks) =>
        QuickScanFleetMulti(fleetId, [targetFleetId], First<QuickScanFleetDataJSON>(callbacks));

    /// <summary>Calls back with an error for each fleet that has left, and then with the scans of the others.</summary>
    public void QuickScanFleetMulti(long fleetId, long[] targetFleetIds, CallbackContainer<List<QuickScanFleetDataJSON>> callbacks)
    {
        if (targetFleetIds is [var single] && _marauderQuickScans.TryGetValue(single, out var known))
        {
            Compare(fleetId, known);
            callbacks?.OnSuccess?.Invoke([known]);
            return;
        }

        Scan(PrepareQuickScanRequest(fleetId, QuickScanTargetType.FLEET, targetFleetIds), callbacks, results =>
        {
            var scans = new List<QuickScanFleetDataJSON>();
            foreach (long target in targetFleetIds)
            {
                var result = Find<QuickScanFleetResult>(results, target);
                if (result == null)
                    Debug.LogErrorFormat("Unable to find scan result for target: {0}", target);
                if (!DeploymentService.TryGetDeployedFleet(target, out var fleet) || result == null)
                {
                    callbacks?.OnError?.Invoke(TargetIsMissing());
                    continue;
                }

                var scan = CreateQuickScanFleetData(result, fleet);
                Compare(fleetId, scan);
                if (DeploymentService.TryGetPlannedCourse(fleetId, out var course))
                    scan.TimerDataContext = new TimerDataContext(course.TravelSeconds);
                scans.Add(scan);
            }

            return scans;
        }, CallbackErrorHandling.Ignore);
    }

    /// <summary>Scans fleets that need not be on view; they get nothing from it. Answers by their ids, without those that are gone.</summary>
    public void ScanFleetsElsewhere(long fleetId, long[] targetFleetIds, CallbackContainer<Dictionary<long, QuickScanFleetResult>> callbacks) =>
        Scan(PrepareQuickScanRequest(fleetId, QuickScanTargetType.FLEET, targetFleetIds), callbacks,
            results => (results?.Results ?? []).Values.OfType<QuickScanFleetResult>().ToDictionary(static result => result.TargetFleetId));

    public void QuickScanStarbase(long fleetId, string ownerId, CallbackContainer<QuickScanAbstractData> callbacks) =>
        QuickScanStarbaseMulti(fleetId, [ownerId], First<QuickScanStarbaseData>(callbacks));

    public void QuickScanStarbaseMulti(long fleetId, string[] ownerIds, CallbackContainer<List<QuickScanStarbaseData>> callbacks)
    {
        _scanningStarbases++;
        Scan(PrepareQuickScanRequest(fleetId, QuickScanTargetType.STARBASE, ownerIds), callbacks, results => TakeStarbases(results, ownerIds), answered: () => _scanningStarbases--);
    }

    /// <summary>Scans the stations in the system on view, and asks for the player's own whether its shield is up.</summary>
    public void QuickScanActiveSystemStarbasesAndLocalPlayerShield(string[] ownerIds, string localUserId,
        CallbackContainer<List<QuickScanStarbaseData>>? callbacks) =>
        Scan(PrepareQuickScanRequest(-1, QuickScanTargetType.STARBASE, ownerIds), callbacks, results =>
        {
            if (ownerIds.Contains(localUserId))
                StarbaseService.UpdatePlayerShield(Find<QuickScanStarbaseResult>(results, localUserId)?.PlayerShield);
            return TakeStarbases(results, ownerIds);
        });

    public void QuickScanPlanet(long fleetId, long planetId, CallbackContainer<QuickScanAbstractData> callbacks) =>
        Scan(PrepareQuickScanRequest(fleetId, QuickScanTargetType.PLANET, [planetId]), callbacks, results => WithTimeToReach(fleetId,
            new QuickScanPlanetData(Find<QuickScanPlanetResult>(results, planetId), GameWorldService.FindPlanetNode(planetId), DeploymentService.GetDeployedFleet(fleetId))));

    public void QuickScanSystem(long fleetId, long systemId, CallbackContainer<QuickScanAbstractData> callbacks) =>
        Scan(PrepareQuickScanRequest(fleetId, QuickScanTargetType.SYSTEM, [systemId]), callbacks, results => WithTimeToReach(fleetId,
            new QuickScanSystemData(Find<QuickScanSystemResult>(results, systemId), GameWorldService.GetAddress(systemId), DeploymentService.GetDeployedFleet(fleetId))));

    protected override void RegisterEvents(ServerContext ctx)
    {
        ListenForBattleTarget();
        Hear(ref DeploymentEvents.OnFleetsDisposedEvent, OnFleetsDisposed);
        Hear(ref SystemEvents.DynamicNodesFetchedEvent, TakeMarauderQuickScans);
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(_dataContainer, Type.StarbaseDetailedScan);
    }

    PostRequest PrepareQuickScanRequest(long fleetId, QuickScanTargetType type, long[] targets) => PrepareQuickScanRequest(
        new QuickMultiScanRequestLongIds { FleetId = fleetId, UserId = UserProfileService.GetLocalUserProfile()?.UserId, TargetType = type, TargetIds = targets });

    PostRequest PrepareQuickScanRequest(long fleetId, QuickScanTargetType type, string[] targets) => PrepareQuickScanRequest(
        new QuickMultiScanRequestStringIds { FleetId = fleetId, UserId = UserProfileService.GetLocalUserProfile()?.UserId, TargetType = type, TargetIds = targets });

    PostRequest PrepareQuickScanRequest<T>(T body) => Dispatcher.PostToGame(GameServerEndpoints.QUICK_MULTI_SCAN, SyncLevel.None, body);

    /// <param name="answered">Called before anything else, whatever the answer is.</param>
    void Scan<T>(PostRequest request, CallbackContainer<T>? callbacks, Func<QuickScanResults?, T> read,
        CallbackErrorHandling errorHandling = CallbackErrorHandling.HandleError, Action? answered = null) =>
        Query(request, new CallbackContainer<QuickScanResults?>(results =>
        {
            answered?.Invoke();
            T answer;
            try
            {
                answer = read(results);
            }
            catch (ScanningException exception)
            {
                Debug.LogException(exception);
                callbacks?.OnError?.Invoke(TargetIsMissing());
                return;
            }

            callbacks?.OnSuccess?.Invoke(answer);
        }, error =>
        {
            answered?.Invoke();
            callbacks?.OnError?.Invoke(error);
        }), Models.PopVolatileModel<QuickScanResults>, errorHandling: errorHandling);

    static CallbackContainer<List<T>> First<T>(CallbackContainer<QuickScanAbstractData> callbacks) where T : QuickScanAbstractData => new(
        scans =>
        {
            if (scans.Count > 0)
                callbacks?.OnSuccess?.Invoke(scans[0]);
            else
                callbacks?.OnError?.Invoke(null);
        },
        callbacks?.OnError, CallbackErrorHandling.HandleError);

    static T? Find<T>(QuickScanResults? results, long target) where T : QuickScanResult => Find<T>(results, target.ToString(CultureInfo.InvariantCulture));

    static T? Find<T>(QuickScanResults? results, string target) where T : QuickScanResult => results?.Results?.GetValueOrDefault(target) as T;

    static GSError TargetIsMissing() => new(TargetMissingCode, "Target fleet is null", ScanCategory, "", GSError.ErrorType.CLIENT, "", 0);

    List<QuickScanStarbaseData> TakeStarbases(QuickScanResults? results, string[] ownerIds)
    {
        var scans = new List<QuickScanStarbaseData>();
        foreach (string owner in ownerIds)
        {
            if (Find<QuickScanStarbaseResult>(results, owner) is not { } result || SystemService.GetStarbaseData(result.UserId) is not { } starbase)
                continue;
            var scan = new QuickScanStarbaseData(result, null, starbase);
            scan.SetShieldData(SpecService.GetShieldData(result.PlayerShield));
            starbase.UpdateQuickScanData(scan);
            scans.Add(scan);
        }

        return scans;
    }

    /// <summary>What the target's officers are is known only now.</summary>
    QuickScanFleetDataJSON CreateQuickScanFleetData(QuickScanFleetResult result, FleetDeployedData fleet)
    {
        var scan = new QuickScanFleetDataJSON(result, fleet) { ResourceDataList = ResourcesService.ConvertToResourceData(result.Resources) };
        fleet.FleetOfficers = OfficerService.CreateSyntheticOfficers(result.Officers, result.FleetType, result.TargetFleetId, result.RefId, fleet.User?.Level ?? 0);
        foreach (var officer in fleet.FleetOfficers ?? [])
            if (officer != null)
                officer.NeedsHostileHighlight = fleet.NeedsHostileHighlight;
        if (FactionsService.TryGetFaction(result.FactionId, out var faction))
            scan.Faction = faction;
        return scan;
    }

    /// <summary>Rates both fleets anew, and gives the target its scan.</summary>
    void Compare(long fleetId, QuickScanFleetDataJSON scan)
    {
        DeploymentService.UpdateFleetRatings(fleetId, scan.TargetData.ID);
        DeploymentService.UpdateQuickScanData(scan);
        scan.Threat = DeploymentService.CompareFleetData(FleetService.GetFleetPlayerData(fleetId), scan.TargetData);
    }

    QuickScanAbstractData WithTimeToReach(long fleetId, QuickScanAbstractData scan)
    {
        scan.ResourceDataList = [];
        scan.TimerDataContext = new TimerDataContext(
            DeploymentService.IsKnownFleet(fleetId) && DeploymentService.TryGetPlannedCourse(fleetId, out var course) ? course.TravelSeconds : NoTime);
        return scan;
    }
}
