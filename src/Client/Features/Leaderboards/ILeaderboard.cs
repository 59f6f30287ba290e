#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Leaderboards;

/// <summary>Players or alliances by how well they do in one thing.</summary>
[NotBuilt]
public interface ILeaderboard
{
    /// <summary>What it ranks by, as the server names it.</summary>
    string? GroupName => null;
}
