#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Leaderboards;

/// <summary>Players or alliances by how well they do in one thing.</summary>
[NotBuilt]
public interface ILeaderboard;
