/*
 * Passes scan requests from the map and the screens on to the scanning service, which it reaches
 * through one cached lookup. It keeps no scan state of its own: progress flags and target data are
 * read from the service at each call, and results come back through the caller's callbacks or as
 * return values. Only the scan of the system on view does work here, gathering the owners' ids
 * before it hands them over.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Navigation;

/// <summary>The map's and the screens' way to scans.</summary>
public class ScanningManager : MonoSingleton<ScanningManager>
{
    CachedService<ScanningService> _scanningServiceCache;

    /// <summary>
    /// Without a service the null-conditional yields null, and comparing with true turns that into
    /// false, so asking this early reads as no scan running. The other members go through Required
    /// instead.
    /// </summary>
    public bool IsScanningStarBases => _scanningServiceCache.Service?.IsScanningStarBases == true;
    public bool IsScanningFleet => _scanningServiceCache.Service?.IsScanningFleet == true;
    public BattleTargetData TargetDataCache => _scanningServiceCache.Required.TargetDataCache;

    public void QuickScan(long selectedFleetId, QuickScanTargetType targetType, object targetId, CallbackContainer<QuickScanAbstractData> callbacks) =>
        _scanningServiceCache.Required.QuickScan(selectedFleetId, targetType, targetId, callbacks);

    public void QuickScanFleetMulti(long selectedFleetId, long[] targetFleetIds, CallbackContainer<List<QuickScanFleetDataJSON>> callbacks) =>
        _scanningServiceCache.Required.QuickScanFleetMulti(selectedFleetId, targetFleetIds, callbacks);

    public BattleTargetData? RetrieveBattleTargetDataForFleet(long selectedFleetId, long targetFleetId, bool keepInfoFromPreviousScan) =>
        _scanningServiceCache.Required.RetrieveBattleTargetDataForFleet(selectedFleetId, targetFleetId, keepInfoFromPreviousScan);

    public BattleTargetData? RetrieveBattleTargetDataForStarbase(long selectedFleetId, string? targetUserId, bool keepInfoFromPreviousScan) =>
        _scanningServiceCache.Required.RetrieveBattleTargetDataForStarbase(selectedFleetId, targetUserId, keepInfoFromPreviousScan);

    public BattleTargetData? RetrieveBattleTargetDataForAllianceStarbase(long selectedFleetId, long targetAllianceId, bool keepInfoFromPreviousScan) =>
        _scanningServiceCache.Required.RetrieveBattleTargetDataForAllianceStarbase(selectedFleetId, targetAllianceId, keepInfoFromPreviousScan);

    public void VerifyBattleTargetDataForFleet(long selectedFleetId, long targetFleetId, CallbackContainer<bool> callbacks) =>
        _scanningServiceCache.Required.VerifyBattleTargetDataForFleet(selectedFleetId, targetFleetId, callbacks);

    public void ReleaseBattleTargetData() => _scanningServiceCache.Required.ReleaseBattleTargetData();

    public void RetryCurrentBattleTargetScan() => _scanningServiceCache.Required.RetryCurrentBattleTargetScan();

    /// <summary>All stations of the system on view, and the player's own shield wherever it is.</summary>
    public void QuickScanActiveSystemStarbasesAndLocalPlayerShield(CallbackContainer<List<QuickScanStarbaseData>>? callbacks)
    {
        SystemManager.Instance.GetActiveSystemStarbases(out var stations);
        var player = OrvexApp.Service<UserProfileService>().GetLocalUserProfile()?.UserId ?? "";
        // A missing list counts as empty, so the player's id still goes out alone. Distinct comes
        // after Append, so that a player with a station here is asked for once: owners A, B, A and
        // player B give A, B.
        var owners = (stations ?? []).Where(static station => station != null).Select(static station => station.PlayerId).Append(player).Distinct();
        _scanningServiceCache.Required.QuickScanActiveSystemStarbasesAndLocalPlayerShield([.. owners], player, callbacks);
    }
}
