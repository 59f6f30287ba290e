using Vantro.Client.Core;
using Vantro.Orvex.Cosmetics;

namespace Vantro.Orvex.Navigation;

public partial class NavigationManager
{
    /// <summary>Null: every ship fires its own weapons.</summary>
    [NotBuilt]
    public SystemProjectileCosmetics SystemProjectileCosmetics => null;
}
