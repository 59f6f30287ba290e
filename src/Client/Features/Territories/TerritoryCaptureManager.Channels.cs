using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Which territories the player hears of: those of the alliance, those that a screen shows, and for some screens all.</summary>
public partial class TerritoryCaptureManager
{
    public static readonly string TerritoryRTCChannelName = "territory:{0}";
    public static readonly string GlobalRTCChannelName = "territory:global";

    readonly List<string> _subscribedTerritoriesRTC = [];
    long[] _assignedTerritoryIds = [];

    /// <summary>The player's alliance has the territory, or fights for it.</summary>
    public bool IsEmissaryAssignedToTerritory(long territoryId) => _assignedTerritoryIds.Length > 0
        ? _assignedTerritoryIds.Contains(territoryId)
        : TryGetAllianceTerritorySlots(out var slots) && slots.IsAssignedToTerritory(territoryId);

    public void SubscribeToTerritoryRTC(long territoryId) => Subscribe(ChannelOf(territoryId));

    /// <summary>Whoever has an emissary there goes on listening.</summary>
    public void UnsubscribeFromTerritoryRTC(long territoryId)
    {
        if (!IsEmissaryAssignedToTerritory(territoryId))
            Unsubscribe(ChannelOf(territoryId));
    }

    static string ChannelOf(long territory) => string.Format(CultureInfo.InvariantCulture, TerritoryRTCChannelName, territory);

    void SubscribeToGlobalRTC() => Subscribe(GlobalRTCChannelName);

    void UnsubscribeFromGlobalRTC() => Unsubscribe(GlobalRTCChannelName);

    void UpdateAllianceSubscriptions(AllianceTerritorySlots? slots)
    {
        var before = _assignedTerritoryIds;
        _assignedTerritoryIds = slots?.GetAssignedTerritoryIds() ?? [];
        Array.ForEach(before.Except(_assignedTerritoryIds).ToArray(), UnsubscribeFromTerritoryRTC);
        Array.ForEach(_assignedTerritoryIds, SubscribeToTerritoryRTC);
    }

    void ClearRTCSubscriptions()
    {
        _assignedTerritoryIds = [];
        if (_subscribedTerritoriesRTC.Count > 0)
            _realTimeServiceCache.Service?.UnsubscribeFromChannels(_subscribedTerritoriesRTC);
        _subscribedTerritoriesRTC.Clear();
    }

    void Subscribe(string channel)
    {
        if (_realTimeServiceCache.Service is not { } pushes)
        {
            Debug.LogErrorFormat("{0}::SubscribeToTerritoryScoresRTC - Cannot subscribe to {1} scores RTC as service is not set up", nameof(TerritoryCaptureManager), channel);
            return;
        }

        pushes.SubscribeToChannel(channel);
        if (!_subscribedTerritoriesRTC.Contains(channel))
            _subscribedTerritoriesRTC.Add(channel);
    }

    void Unsubscribe(string channel)
    {
        _subscribedTerritoriesRTC.Remove(channel);
        _realTimeServiceCache.Service?.UnsubscribeFromChannel(channel);
    }
}
