using System;
using System.Globalization;

namespace Vantro.Orvex.HUD;

/// <summary>A notice about a mission.</summary>
public class MissionsNotificationPopoutDataContext : IDisposable
{
    public MissionsNotificationPopoutDataContext()
    {
    }

    public MissionsNotificationPopoutDataContext(MissionNotificationPriority priority, IMission? missionData, IMissionObjective? objectiveData) => Update(priority, missionData, objectiveData);

    public IMission? MissionData { get; private set; }

    /// <summary>Null when it is about the whole mission.</summary>
    public IMissionObjective? ObjectiveData { get; private set; }
    public MissionNotificationPriority CategoryPriority { get; private set; } = MissionNotificationPriority.ObjectiveProgress;

    /// <summary>Whether the notice stays until the player has dealt with it, and comes back when something else needed its place.</summary>
    public bool IsPersistent => CategoryPriority == MissionNotificationPriority.MissionComplete
        || CategoryPriority == MissionNotificationPriority.ObjectiveStarted && ObjectiveData?.HasPersistentNotification == true;

    /// <summary>What its button acts on.</summary>
    public IActionData? ActionData => ObjectiveData as IActionData ?? MissionData;

    public void Update(MissionNotificationPriority priority, IMission? missionData, IMissionObjective? objectiveData) =>
        (CategoryPriority, MissionData, ObjectiveData) = (priority, missionData, objectiveData);

    public void UpdateFrom(MissionsNotificationPopoutDataContext other) => Update(other.CategoryPriority, other.MissionData, other.ObjectiveData);
    public void Reset() => Update(MissionNotificationPriority.ObjectiveProgress, null, null);
    public void Dispose() => (MissionData, ObjectiveData) = (null, null);

    public override string ToString() => string.Format(CultureInfo.InvariantCulture,
        "MissionNotificationPopoutDataContext[ MissionData.Id:{0} - ObjectiveData.Id:{1} - CategoryPriority:{2} - IsPersistent:{3} ]",
        MissionData?.Id.ToString(CultureInfo.InvariantCulture) ?? "NULL", ObjectiveData?.Id.ToString(CultureInfo.InvariantCulture) ?? "NULL", CategoryPriority, IsPersistent);
}
