using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>How the player's alliance stands to others. Each of them carries it, too.</summary>
public partial class AllianceServerService
{
    void UpdateDiplomacy(AllianceProfile own, Dictionary<long, int>? relationships)
    {
        // Only a reply that names none at all ends them.
        if (relationships == null)
            return;

        foreach (var ended in own.AlliancesWithDiplomacy.Where(alliance => !relationships.ContainsKey(alliance.Id)).ToList())
            UpdateDiplomacy(ended.Id, AllianceDiplomacyStatus.Neutral, isUserAction: false);
        foreach (var (id, status) in relationships)
            UpdateDiplomacy(id, (AllianceDiplomacyStatus)status, isUserAction: false);
    }

    void UpdateDiplomacy(long allianceId, AllianceDiplomacyStatus status, bool isUserAction)
    {
        if (!TryGetLocalAllianceProfile(out var own) || allianceId == own.Id)
            return;

        var other = GetAllianceProfile(allianceId);
        var isNew = other.DiplomacyStatus != status;
        other.DiplomacyStatus = status;
        if (status == AllianceDiplomacyStatus.Neutral)
        {
            own.DiplomacyLookup.Remove(allianceId);
            own.AlliancesWithDiplomacy.Remove(other);
        }
        else
        {
            if (own.DiplomacyLookup.TryAdd(allianceId, (int)status))
                own.AlliancesWithDiplomacy.Add(other);
            own.DiplomacyLookup[allianceId] = (int)status;
        }

        if (!isNew && !isUserAction)
            return;
        other.DirtyFlagsObservable.TriggerReactiveEvent();
        _eventContainer.TriggerDiplomacyUpdated(other, isUserAction);
    }

    /// <summary>Hears that another member has changed it.</summary>
    void OnDiplomacyNotificationsPostProcess(List<Notification> notifications)
    {
        foreach (var news in notifications.Select(static notification => notification.DiplomacyParams))
        {
            if (news != null && news.AllianceId == _localAllianceProfileId)
                UpdateDiplomacy(news.TargetAllianceId, (AllianceDiplomacyStatus)news.Status, isUserAction: false);
        }
    }

    void ClearDiplomaticStatuses()
    {
        foreach (var profile in _dataContainer.AllianceProfiles)
        {
            profile.DiplomacyStatus = AllianceDiplomacyStatus.Neutral;
            profile.DiplomacyLookup.Clear();
            profile.AlliancesWithDiplomacy.Clear();
        }
    }
}
