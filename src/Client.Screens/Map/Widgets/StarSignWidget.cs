using System.Linq;
using static Vantro.Orvex.Navigation.NavigationDirector;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Stands on a star, as large from afar as from near, and tells in its colour what the chosen view of the galaxy has found there: which resource, how dangerous
/// the hostiles are, or that there is a hazard.
/// </summary>
public class StarSignWidget : SignWidget<GalaxyNode>
{
    static GameWorldManager World => GameWorldManager.Instance;

    protected override string Sign => GalaxyViewMode switch
    {
        // Ore and fuel are nearly everywhere.
        GalaxyViewToggle.Resources when World.GetSystemMineableResources(Context.ID) is { Count: > 0 } resources =>
            $"resource_{resources.MaxBy(static resource => (resource.ResourceType == ResourceSubtype.Soft, resource.Spec.SortingIndex))!.Spec.IdRefs.ArtId}",
        GalaxyViewToggle.Hostiles when World.GetSystemMarauderInfo(Context.ID) is { } hostiles => HostilesOf(World.GetSystemHostileLevel(hostiles, Context.Level).Highest),
        _ => "hazard"
    };

    /// <summary>The sign of hostiles up to that level, in the colour that such a fight has. Nobody sees their ships from the galaxy, so levels have to tell.</summary>
    public static string HostilesOf(long level) => $"hostiles_{(int)(level <= LocalPlayer.Level ? ThreatLevel.Easy : level <= LocalPlayer.Level + 2 ? ThreatLevel.Normal : ThreatLevel.Hard)}";
}
