namespace Vantro.Client.Core.Systems;

/// <summary>What the player wants to read first where there isn't room for all.</summary>
static class LabelImportance
{
    /// <summary>The station, ship or star that the player has chosen, before all others.</summary>
    public const int Chosen = 2000;

    const int Greeting = 1000;
    const int Goal = 100;

    public static int Of(IVisibleLocationData record) => record switch
    {
        GalaxyNode star => Of(star),
        FleetDeployedData fleet => fleet.IsLocalPlayer ? 90 : fleet.AllianceProfile?.OwnAlliance == true ? 60 : fleet.FleetType == DeployedFleetType.Player ? 50 : 40,
        StarbaseData station => station.UserData?.IsLocalPlayer == true ? 95 : station.UserData?.Alliance?.OwnAlliance == true ? 55 : 30,
        _ => 0
    };

    /// <summary>
    /// A ship that greets comes before all others, as long as it does, and of the player's own the chosen one before its neighbours. Of stars comes first where the
    /// next goal leads, a fleet of the player's is or flies, and what the chosen view is about.
    /// </summary>
    public static int OfMoment(IVisibleLocationData record) => record switch
    {
        GalaxyNode star => MissionManager.Instance.GoalSystem == star.ID && star.HasActiveMissions || MissionManager.Instance.GoalAt(star.ID) != null || GameWorldManager.Instance.IsSought(star) || IsAwaited(star) || FleetsManager.Instance.GetFleetsForSystem(star.ID).Count > 0 ? Goal : 0,
        FleetDeployedData fleet when HailingFrequenciesManager.Initialized && HailingFrequenciesManager.Instance.IsGreeting(fleet.ID) => Greeting,
        FleetPlayerData or FleetDeployedData { IsLocalPlayer: true } => record.ID == FleetsManager.Instance.GetSelectedFleetID() ? 1 : 0,
        _ => 0
    };

    /// <summary>Whether a fleet of the player's flies there: the time until it arrives needs the name beside it.</summary>
    public static bool IsAwaited(GalaxyNode star)
    {
        foreach (var fleet in FleetsManager.Instance.GetAllPlayerFleets())
            if (fleet.ActiveCourse is { IsInGalaxyCourseSection: true, IsDone: false } course && course.TargetNode?.Address.System == star.ID)
                return true;
        return false;
    }

    static int Of(GalaxyNode star) => star.Home ? 100 : star.HasCommonStation ? 95 : (star.Visited ? 10 : 0) + star.Priority switch
    {
        GalaxyNodePriority.Primary => 60,
        GalaxyNodePriority.Major => 40,
        _ => 20
    };
}
