/*
 * Passes calls on to SystemService through one cached lookup and holds no state of its own besides
 * that cache. IsServiceReady and IsLoadingSystemData read Service and put up with null, while the
 * other members go through Required and so count on the service being there. Code that may run
 * early should ask IsServiceReady first.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation.Managers;

/// <summary>The map's way to the system that the player watches.</summary>
public class SystemManager : MonoSingleton<SystemManager>
{
    CachedService<SystemService> _systemServiceCache;

    public bool IsServiceReady => _systemServiceCache.Service != null;

    /// <summary>-1 while none is watched.</summary>
    public long ActiveSystemId => _systemServiceCache.Required.ActiveSystemId;

    /// <summary>
    /// The comparison with true turns the null of a missing service into false, so false means
    /// either that nothing is loading or that there is no service yet.
    /// </summary>
    public bool IsLoadingSystemData => _systemServiceCache.Service?.IsLoadingSystemData == true;

    public void ClearServiceCache() => _systemServiceCache.Required.ClearCache();

    /// <param name="userId">The owner's.</param>
    public StarbaseData? GetStarbaseData(string? userId) => _systemServiceCache.Required.GetStarbaseData(userId);

    public void GetActiveSystemStarbases(out List<StarbaseData> data) => _systemServiceCache.Required.GetActiveSystemStarbases(out data);

    public void SetActiveSystem(long systemId, bool clearStarbaseDataCache) => _systemServiceCache.Required.SetActiveSystem(systemId, clearStarbaseDataCache);

    public void DisableSystemWatch(bool triggerChange, bool clearStarbaseDataCache) =>
        _systemServiceCache.Required.DisableSystemWatch(triggerChange, clearStarbaseDataCache);

    public int StationSlotsCount(long planetId) => _systemServiceCache.Required.StationSlotsCount(planetId);

    public void RefreshActiveSystem(Action? callback) => _systemServiceCache.Required.RefreshActiveSystem(callback);

    public void ManuallyRemoveActiveSystemShields() => _systemServiceCache.Required.ManuallyRemoveActiveSystemShields();
}
