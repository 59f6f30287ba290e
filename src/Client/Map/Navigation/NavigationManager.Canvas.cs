using Vantro.Client.Core;

namespace Vantro.Orvex.Navigation;

public partial class NavigationManager
{
    /// <summary>Holds the labels of all that stands on the map.</summary>
    [NotBuilt] public NavigationOverlayCanvas EntityUICanvas => null;
}
