using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Leaderboards;

/// <summary>Keeps what is ranked up to date while somebody plays.</summary>
public class LeaderboardManager : MonoSingleton<LeaderboardManager>
{
    CachedService<LeaderboardService> _leaderboardServiceCache;

    /// <summary>Systems by how much fighting there has been.</summary>
    public IReadOnlyList<EventRank> GetBattleActivity() => _leaderboardServiceCache.Service?.GetBattleActivity() ?? [];

    /// <param name="leaderboardId">As the server names it.</param>
    [NotBuilt]
    public bool TryGetLeaderboard(string leaderboardId, [NotNullWhen(true)] out ILeaderboard? leaderboard)
    {
        leaderboard = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetLeaderboards(TournamentSource source, TournamentTerm term, out List<ILeaderboard> leaderboards)
    {
        leaderboards = [];
        return false;
    }

    protected override void Initialize()
    {
        base.Initialize();
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
    }

    protected override void OnDestroyed()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        base.OnDestroyed();
    }

    void OnGameSessionStarted() => _leaderboardServiceCache.Service?.StartSync();

    [NotBuilt] public LeaderboardContext GetSharedContext() => new();
    [NotBuilt] public void ReleaseSharedContext() { }
}
