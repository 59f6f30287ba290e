using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Buffs;

/// <summary>What acts on the player's ships and station for a time.</summary>
[NotBuilt]
public class BuffsManager
{
    public static BuffsManager Instance { get; } = new();

    /// <summary>Some hulls bring effects of their own.</summary>
    public bool SupportsAutoBuffs(long hullId) => false;
    public int GetActiveAutoBuffsCount(long hullId) => 0;
    public bool IsAutoBuff(BuffData buff) => false;
}
