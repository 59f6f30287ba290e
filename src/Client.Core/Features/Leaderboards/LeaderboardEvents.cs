using Vantro.OrvexServer.Events;

namespace Vantro.Orvex.Leaderboards;

/// <summary>News about rankings.</summary>
public static class LeaderboardEvents
{
    public static HubEvent OnBattleActivityUpdate;

    public static void TriggerBattleActivityUpdate() => OnBattleActivityUpdate.Raise();

    /// <summary>On a reload.</summary>
    public static void ClearAllHandlers() => OnBattleActivityUpdate = default;
}
