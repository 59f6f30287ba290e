using Vantro.Client.Core;

namespace Vantro.Orvex.Minigames;

[NotBuilt]
public class MinigamesManager
{
    public static MinigamesManager Instance { get; } = new();

    public bool IsFeatureEnabled => false;
}
