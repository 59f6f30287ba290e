namespace Vantro.OrvexServer.Models;

public partial class ForbiddenTechSpec
{
    /// <summary>0 for a tier that it hasn't got.</summary>
    public uint GetMaxLevelForTier(int tier) => MaxLevelTier.TryGetValue((uint)tier, out var level) ? level : 0;

    public int GetMaxLevel() => (int)GetMaxLevelForTier(TierMax);
}
