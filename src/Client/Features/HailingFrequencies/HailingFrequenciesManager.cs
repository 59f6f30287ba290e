using Vantro.Client.Core;

namespace Vantro.Orvex.HailingFrequencies;

[NotBuilt]
public class HailingFrequenciesManager
{
    public static HailingFrequenciesManager Instance { get; } = new();

    /// <summary>-1 for one that was never sent.</summary>
    public int GetRecentlySentIndexOrder(long cosmeticId) => -1;
}
