using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation.Managers;

[NotBuilt]
public class SystemManager : MonoSingleton<SystemManager>
{
    public bool IsServiceReady => false;
    public long ActiveSystemId => NodeAddress.InvalidNodeIdValue;
    public bool IsLoadingSystemData => false;

    public void ClearServiceCache()
    {
    }

    public StarbaseData GetStarbaseData(string userId) => null;

    public void GetActiveSystemStarbases(ref List<StarbaseData> data)
    {
    }

    public void SetActiveSystem(long systemId, bool clearStarbaseDataCache)
    {
    }

    public void DisableSystemWatch(bool triggerChange, bool clearStarbaseDataCache)
    {
    }

    public int StationSlotsCount(long planetId) => 0;

    public void RefreshActiveSystem(Action callback)
    {
    }

    public void ManuallyRemoveActiveSystemShields()
    {
    }
}
