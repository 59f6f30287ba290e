using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about players' profiles.</summary>
public static class UserProfileEvents
{
    public static HubEvent<int> OnLocalUserLevelChangedEvent;
    public static HubEvent<IReadOnlyList<UserProfile>> OnUserProfileUpdatedEvent;

    public static void TriggerLocalUserLevelChangedEvent(int delta) => OnLocalUserLevelChangedEvent.Raise(delta);
    public static void TriggerUserProfileUpdatedEvent(IReadOnlyList<UserProfile> userProfiles) => OnUserProfileUpdatedEvent.Raise(userProfiles);
}
