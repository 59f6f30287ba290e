using System.Collections.Generic;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>Who plays here, and how they stand among the others: <c>LocalPlayer.Level</c>, <c>LocalPlayer.HasAlliance</c>.</summary>
public static class LocalPlayer
{
    static UserProfileManager Profiles => UserProfileManager.Instance;
    static AllianceManager Alliances => AllianceManager.Instance;
    static FleetsManager OwnFleets => FleetsManager.Instance;

    /// <summary>Null before the first sync.</summary>
    public static UserProfile? Profile => Profiles.GetLocalUserProfile();

    /// <summary>0 before the first sync.</summary>
    public static int Level => Profile?.Level ?? 0;

    /// <summary>Plays on the server where the account began.</summary>
    public static bool IsAtHome => Profiles.IsLocalUserAtHome();

    /// <summary>The player's fleets in the order of their drydocks.</summary>
    public static List<FleetPlayerData> Fleets => OwnFleets.GetAllPlayerFleets();
    public static FleetPlayerData? SelectedFleet => OwnFleets.GetSelectedFleetData();

    /// <summary>Null for a fleet of somebody else.</summary>
    public static FleetPlayerData? FindFleet(long id) => OwnFleets.GetFleetPlayerData(id);

    /// <summary>Null for whoever is in none, and before it has come.</summary>
    public static AllianceProfile? Alliance => Alliances.GetLocalAllianceProfile();

    /// <summary>0 for whoever is in none.</summary>
    public static long AllianceId => Alliances.GetLocalAllianceProfileId();
    public static bool HasAlliance => Alliances.IsLocalPlayerPartOfAlliance();

    /// <summary>Whether the player's rank in the alliance allows this. The server checks it again.</summary>
    public static bool May(AlliancePermission permission) => Alliances.HasPermissionToPerformAction(permission);
}
