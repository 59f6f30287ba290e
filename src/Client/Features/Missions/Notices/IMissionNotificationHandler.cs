using System;

namespace Vantro.Orvex.Missions;

/// <summary>Shows notices to the player, one at a time.</summary>
public interface IMissionNotificationHandler
{
    /// <summary>True when it takes the notice; otherwise that waits on.</summary>
    bool ProcessNotification(MissionsNotificationPopoutDataContext notification);

    void HideNotificationIfMatchingPredicate(Func<MissionsNotificationPopoutDataContext, bool> predicate);
    void ForceNotificationToHide(bool forceReturnToQueue);
}
