using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.Orvex.Leaderboards;

[NotBuilt]
public class LeaderboardManager
{
    public static LeaderboardManager Instance { get; } = new();

    /// <summary>Systems by how much fighting there has been.</summary>
    public IReadOnlyList<(string Id, int Position)> GetBattleActivity() => [];
}
