namespace Vantro.Orvex.Leaderboards;

/// <summary>News about rankings.</summary>
public static class LeaderboardEvents
{
    /// <summary>There are other lists, or they say something else. Their rows come separately.</summary>
    public static HubEvent OnLeaderboardDataUpdate;
    public static HubEvent OnLeaderboardDataFailed;
    public static HubEvent OnBattleActivityUpdate;

    public static void TriggerLeaderboardDataUpdate() => OnLeaderboardDataUpdate.Raise();
    public static void TriggerLeaderboardDataFailed() => OnLeaderboardDataFailed.Raise();
    public static void TriggerBattleActivityUpdate() => OnBattleActivityUpdate.Raise();
}
