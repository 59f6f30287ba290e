using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>The alliance names beside the players' names.</summary>
public partial class UserProfileService
{
    /// <summary>Is there at once and filled later, like a profile.</summary>
    public PlayerAllianceInfo GetAllianceInfo(long allianceId, bool forceRefresh)
    {
        if (_dataContainer.AllianceInfos.TryGetValue(allianceId, out var info) && !forceRefresh)
            return info;

        info ??= new PlayerAllianceInfo { Id = allianceId, DiplomacyStatus = DiplomacyWith(allianceId) };
        _dataContainer.AllianceInfos.CacheValue(allianceId, info);
        info.SetFetchStatus(DataStatus.Loading);
        AllianceService?.EnqueueAllianceProfileRequest(allianceId);
        return info;
    }

    public void UpdatePlayerAllianceInfo(AllianceProfile allianceProfile)
    {
        _dataContainer.AllianceInfos.TryGetValue(allianceProfile.Id, out var info);
        if (info == null)
            return;

        // All at once, whatever the listeners asked for.
        var immediateMode = info.DirtyFlagsObservable.EnableImmediateMode;
        info.DirtyFlagsObservable.EnableImmediateMode = false;
        info.SetFetchStatus(DataStatus.Done);
        info.UpdateInfo(allianceProfile.Name, allianceProfile.Tag, allianceProfile.Emblem);
        info.DirtyFlagsObservable.EnableImmediateMode = immediateMode;
    }

    AllianceDiplomacyStatus DiplomacyWith(long allianceId) =>
        AllianceService?.GetAllianceProfile(allianceId)?.DiplomacyStatus ?? AllianceDiplomacyStatus.Neutral;

    void OnAllianceJoined(AllianceProfile profile)
    {
        if (_ourUserProfile == null)
            return;
        _ourUserProfile.AllianceId = profile.Id;
        _ourUserProfile.Alliance = GetAllianceInfo(profile.Id, false);
        _ourUserProfile.Alliance.UpdateOwnAlliance(true);
    }

    void OnAllianceLeft()
    {
        if (_ourUserProfile != null)
        {
            _ourUserProfile.Alliance?.UpdateOwnAlliance(false);
            _ourUserProfile.AllianceId = 0;
            _ourUserProfile.Alliance = null;
        }

        foreach (var info in _dataContainer.AllianceInfos.Values)
            info.DiplomacyStatus = AllianceDiplomacyStatus.Neutral;
    }

    void OnAllianceDiplomacyUpdated(List<AllianceProfile> alliances, bool isUserAction)
    {
        foreach (var alliance in alliances)
        {
            _dataContainer.AllianceInfos.TryGetValue(alliance.Id, out var info);
            if (info != null)
                info.DiplomacyStatus = DiplomacyWith(alliance.Id);
        }
    }
}
