using System.Numerics;

namespace Vantro.Orvex.SectionChange;

/// <summary>Leads to the galaxy around the system on view, to the player's own system, or into the starbase.</summary>
public class NavigationSectionChange : SectionChangeAction
{
    /// <summary>So near the middle of the screen the station is where the button would bring it.</summary>
    const float Near = 1;

    public override void Execute(object context)
    {
        if (GetNodeContext(context) is not { } node)
            return;

        if (SectionID == SectionID.Navigation_Galaxy)
            GoTo(node.CurrentNodeAddress!.FilterByDepth(NodeDepth.Galaxy), FindSystemInView());
        else if (SectionID == SectionID.Navigation_System)
            GoTo(node.StarbaseNodeAddress!.FilterByDepth(NodeDepth.SolarSystem), node.StarbaseCoordinates);
        else
            ChangeTo(SectionID);
    }

    public bool IsSectionIDValid() =>
        SectionID is SectionID.Navigation_Galaxy or SectionID.Navigation_System or SectionID.Starbase_Interior or SectionID.Starbase_Exterior;

    protected override bool CanExecuteInternal(object context) => IsSectionIDValid() && GetNodeContext(context) is { } node && !IsThere(node);

    /// <summary>In their own system players may look at something else than their station.</summary>
    bool IsThere(NodeAddressDataContext node) => SectionID.IsCurrent && (SectionID == SectionID.Navigation_Galaxy
        || SectionID == SectionID.Navigation_System && NavigationSectionManager.Initialized && NavigationManager.Current.ViewData.ViewingAddress.InSameSystem(node.StarbaseNodeAddress!)
        && Vector3.Distance(NavigationSectionManager.Instance.NavigationTransitionAnimator.CurrentPosition, node.StarbaseCoordinates) < Near);

    static NodeAddressDataContext? GetNodeContext(object context) =>
        context as NodeAddressDataContext ?? (context as IContextProperty<NodeAddressDataContext>)?.Property;

    static void GoTo(NodeAddress address, Vector3? position) => NavigationSectionManager.ChangeNavigationSection(address, position, false, false, null);

    static Vector3? FindSystemInView()
    {
        var map = NavigationSectionManager.Instance;
        return map != null && map.NavigationManager != null && GameWorldManager.Instance.Galaxy is { } galaxy
            && galaxy.TryGetGalaxyNodeWithId(map.NavigationManager.ViewData.ViewingAddress.System, out var system) ? system.GalaxyPosition : null;
    }
}
