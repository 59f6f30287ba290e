using System.Linq;
using static Vantro.Orvex.Navigation.NavigationDirector;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Stands on a star, as large from afar as from near, and tells in its colour what the chosen view of the galaxy has found there: which resource, hostiles, or a hazard.
/// </summary>
public class StarSignWidget : SignWidget<GalaxyNode>
{
    static GameWorldManager World => GameWorldManager.Instance;

    protected override string Sign => GalaxyViewMode switch
    {
        // Ore and fuel are nearly everywhere.
        GalaxyViewToggle.Resources when World.GetSystemMineableResources(Context.ID) is { Count: > 0 } resources =>
            $"resource_{resources.MaxBy(static resource => (resource.ResourceType == ResourceSubtype.Soft, resource.Spec.SortingIndex))!.Spec.IdRefs.ArtId}",
        // From afar nobody knows how strong their ships are, so none is called safe.
        GalaxyViewToggle.Hostiles => "hostiles",
        _ => "hazard"
    };
}
