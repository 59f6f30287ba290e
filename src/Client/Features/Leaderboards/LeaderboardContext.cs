#nullable enable
using Vantro.Client.Core;

namespace Vantro.Orvex.Leaderboards;

/// <summary>What the screens of the rankings show.</summary>
public class LeaderboardContext
{
    [NotBuilt] public int SelectedTabIndex { get; set; }
    [NotBuilt] public bool IsPreparingData { get; set; }
}
