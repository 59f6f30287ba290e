using Vantro.Client.Core;

namespace Vantro.Orvex.Interstitial;

[NotBuilt]
public class InterstitialManager
{
    public static InterstitialManager Instance { get; } = new();

    public void Prefetch()
    {
    }
}
