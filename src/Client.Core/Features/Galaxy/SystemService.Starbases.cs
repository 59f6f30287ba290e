using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Slot = Vantro.OrvexServer.Models.PlanetSlotsConfig.Types.Slot;

namespace Vantro.OrvexServer.Services;

/// <summary>The stations of players in the active system. Each has a place at a planet.</summary>
public partial class SystemService
{
    const int StarbaseSystemCapacity = 100;
    const long NoFleet = -1;

    readonly Dictionary<string, StarbaseData> _starbaseDataCache = new(StarbaseSystemCapacity);
    readonly List<StarbaseData> _activeSystemStarbases = new(StarbaseSystemCapacity);

    /// <summary>The place of each planet that a station has left for another one. The message about that comes later.</summary>
    readonly Dictionary<long, int> _movingStarbasesCache = new(StarbaseSystemCapacity);

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    ScanningService ScanningService => field ??= Services.GetRequiredService<ScanningService>();
    StarbaseService StarbaseService => field ??= Services.GetRequiredService<StarbaseService>();
    UserProfileService UserProfileService => field ??= Services.GetRequiredService<UserProfileService>();

    /// <summary>The list is the service's own.</summary>
    public List<StarbaseData> GetActiveSystemStarbases() => _activeSystemStarbases;

    public void GetActiveSystemStarbases(out List<StarbaseData> starbases) => starbases = _activeSystemStarbases;

    public StarbaseData? GetStarbaseData(string? userId)
    {
        if (!string.IsNullOrEmpty(userId))
            return _starbaseDataCache.GetValueOrDefault(userId);
        Debug.LogErrorFormat("SystemService:GetStarbaseData() userId is null or empty {0}", userId);
        return null;
    }

    /// <summary>How many stations still find a place at a planet.</summary>
    public int StationSlotsCount(long planetId) =>
        TryGetSlots(planetId, out _, out var slots) ? slots.Count - _activeSystemStarbases.Count(starbase => starbase.PlanetId == planetId) : 0;

    public void ManuallyRemoveActiveSystemShields() => _activeSystemStarbases.ForEach(static starbase => starbase.UpdateShieldData(null));

    public void ClearCache() => ForgetStarbases(true);

    void ForgetStarbases(bool clearCache)
    {
        if (clearCache)
            _starbaseDataCache.Clear();
        _activeSystemStarbases.Clear();
    }

    void TickShields()
    {
        foreach (var starbase in _activeSystemStarbases)
        {
            if (starbase.QuickScanData?.StarbaseShieldData?.TimerData is not { } timer)
                continue;
            bool wasShielded = starbase.Shielded;
            timer.Tick(Clock.Delta);
            if (starbase.Shielded != wasShielded)
                starbase.TellUpdate();
        }
    }

    /// <summary>Who lives where, all of it.</summary>
    void HandlePlayerContainerUpdate(GSModel model)
    {
        if (IsContentOutdated)
            return;

        var gone = _starbaseDataCache.Keys.ToHashSet();
        var created = new List<StarbaseData>();
        _activeSystemStarbases.Clear();
        foreach (var (planetId, userIds) in ((PlayerBaseSlots)model).StarbasePlanets)
        {
            if (userIds is not { Count: > 0 } || !TryGetSlots(planetId, out var planet, out var slots))
                continue;
            for (int i = 0; i < userIds.Count; i++)
            {
                string userId = userIds[i];
                if (StarbaseData.IsEmptySlot(userId) || !TryGetPoint(planet, slots, i, out var point))
                    continue;
                if (_starbaseDataCache.TryGetValue(userId, out var starbase))
                    starbase.Update(planet.Address, point, planetId, null);
                else
                {
                    _starbaseDataCache.Add(userId, starbase = Create(userId, planet, point));
                    created.Add(starbase);
                }

                starbase.StarbaseSlotIndex = i;
                if (!_activeSystemStarbases.Exists(other => other.PlayerId == userId))
                    _activeSystemStarbases.Add(starbase);
                gone.Remove(userId);
            }
        }

        if (created.Count > 0)
            Scan(created);
        var removed = new List<StarbaseData>();
        foreach (string userId in gone)
            if (_starbaseDataCache.Remove(userId, out var starbase))
                removed.Add(starbase);
        SystemEvents.TriggerStarbaseUpdatedEvent(ActiveSystemId, created, removed);
    }

    void Scan(List<StarbaseData> starbases)
    {
        long system = ActiveSystemId;
        // The scan hands each result to its starbase.
        ScanningService.QuickScanStarbaseMulti(NoFleet, starbases.Select(static starbase => starbase.PlayerId).ToArray(), new CallbackContainer<List<QuickScanStarbaseData>>(
            static scans =>
            {
                if (scans == null)
                    Debug.LogErrorFormat("SystemService:HandlePlayerContainerUpdate() QuickScan retieval succeeded but got invalid data (items received {0})", 0);
            },
            _ => Debug.LogErrorFormat("SystemService:HandlePlayerContainerUpdate() Failed to get starbase quickscan data for system {0}", system)));
    }

    /// <summary>A single place was taken or left.</summary>
    void HandlePlayerContainerChange(RealtimeDataPayload payload)
    {
        if (!string.IsNullOrEmpty(payload.Data))
            JsonParser.Parse<PlayerContainer>(payload.Data, container =>
            {
                if (container == null || !TryGetSlots(container.PlanetID, out var planet, out var slots))
                    return;
                if (StarbaseData.IsEmptySlot(container.UserID))
                    HandleDeparture(container);
                else if (TryGetPoint(planet, slots, container.StarbaseSlotIndex, out var point))
                    HandleArrival(container, planet, point);
            });
    }

    void HandleDeparture(PlayerContainer container)
    {
        if (_movingStarbasesCache.Remove(container.PlanetID))
            return;
        if (_starbaseDataCache.Values.FirstOrDefault(starbase =>
                starbase.PlanetId == container.PlanetID && starbase.StarbaseSlotIndex == container.StarbaseSlotIndex) is not { } gone)
            return;
        _activeSystemStarbases.Remove(gone);
        _starbaseDataCache.Remove(gone.PlayerId);
        Report(null, gone);
    }

    void HandleArrival(PlayerContainer container, TreeNode planet, Slot? point)
    {
        string userId = container.UserID;
        if (_starbaseDataCache.TryGetValue(userId, out var known))
        {
            _movingStarbasesCache[known.PlanetId] = known.StarbaseSlotIndex;
            known.Update(planet.Address, point, container.PlanetID, null);
            known.StarbaseSlotIndex = (int)container.StarbaseSlotIndex;
            Report(known, null);
            return;
        }

        var starbase = Create(userId, planet, point);
        starbase.StarbaseSlotIndex = (int)container.StarbaseSlotIndex;
        _activeSystemStarbases.Add(starbase);
        _starbaseDataCache.Add(userId, starbase);
        long system = ActiveSystemId;
        ScanningService.QuickScanStarbase(NoFleet, userId, new CallbackContainer<QuickScanAbstractData>(
            scan =>
            {
                if (scan == null)
                    Debug.LogError("SystemService:HandlePlayerContainerChange() QuickScan retieval succeeded but got invalid data");
                else if (_starbaseDataCache.GetValueOrDefault(userId) == starbase)
                    Report(starbase, null);
            },
            _ =>
            {
                Debug.LogErrorFormat("SystemService:HandlePlayerContainerChange() Failed to get starbase quickscan data for system {0}", system);
                Report(starbase, null);
            }));
    }

    void HandleStationScanUpdate(RealtimeDataPayload payload)
    {
        if (!string.IsNullOrEmpty(payload.Data))
            JsonParser.Parse<QuickScanStarbaseResult>(payload.Data, result =>
            {
                if (result?.UserId == null || !_starbaseDataCache.TryGetValue(result.UserId, out var starbase))
                    return;
                result.TargetType = QuickScanTargetType.STARBASE;
                var scan = new QuickScanStarbaseData(result, null, starbase);
                scan.SetShieldData(SpecService.GetShieldData(result.PlayerShield));
                starbase.UpdateQuickScanData(scan);
                if (StarbaseService.PlayerStarbaseData?.PlayerId == starbase.PlayerId)
                    StarbaseService.PlayerStarbaseData = starbase;
                Report(starbase, null);
            });
    }

    void Report(StarbaseData? added, StarbaseData? removed) =>
        SystemEvents.TriggerStarbaseUpdatedEvent(ActiveSystemId, added == null ? [] : [added], removed == null ? [] : [removed]);

    StarbaseData Create(string userId, TreeNode planet, Slot? point)
    {
        var profile = UserProfileService.GetUserProfile(userId) ?? new UserProfile { UserId = userId };
        return profile.IsLocalPlayer && StarbaseService.PlayerStarbaseData is { } own ? own : new StarbaseData(profile, planet.Address, point);
    }

    bool TryGetSlots(long planetId, [NotNullWhen(true)] out TreeNode? planet, [NotNullWhen(true)] out IList<Slot>? slots)
    {
        planet = GameWorldService.TryGetPlanetarySystem(ActiveSystemId, planetId, out var found) ? found.NodeData : null;
        slots = planet?.ParsedAttributes.SlotsId is { } layout ? SpecService.GetPlanetSlots(layout) : null;
        return slots is { Count: > 0 };
    }

    /// <summary>False, and a line in the log, for a place that the planet doesn't have.</summary>
    static bool TryGetPoint(TreeNode planet, IList<Slot> slots, long index, [NotNullWhen(true)] out Slot? point)
    {
        bool exists = index >= 0 && index < slots.Count;
        if (!exists)
            Debug.LogErrorFormat("SystemService: planet {0} has no place {1} for a station", planet.ID, index);
        point = exists && planet.Coords is { } centre ? new Slot { X = slots[(int)index].X + centre.X, Y = slots[(int)index].Y + centre.Y } : null;
        return point != null;
    }
}
