using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Whoever goes on zooming at the end of the range goes through it: from the galaxy into a star, from a system out into the galaxy.</summary>
public partial class NavigationManager
{
    /// <summary>How far the player has to go on, as a share of the distance.</summary>
    const float Resistance = 0.22f;

    /// <summary>A star counts when it is at most this far from the middle of the view, as a share of the camera's distance.</summary>
    const float Reach = 0.6f;

    void ZoomThrough()
    {
        if (_transitionAnimator.ViewTransitioning || Sections.IsSectionChangeInProgress)
            return;

        if (Zoom.Overreach < -Resistance && ViewingDepth == NodeDepth.SolarSystem)
        {
            // They wanted out, not to see the next system from as far as they can.
            Zoom.ForgetCloseUp(Zoom.SightOfSystem);
            LeaveSystem();
        }
        else if (Zoom.Overreach > Resistance && ViewingDepth == NodeDepth.Galaxy)
            EnterNearestSystem();
    }

    public void LeaveSystem()
    {
        Zoom.ClearInput();
        Vector3? position = World.TryGetGalaxyNode(_viewData.ViewingAddress, out var node) ? node.GalaxyPosition : null;
        NavigationSectionManager.ChangeNavigationSection(NodeAddress.GalaxyAddress, position, zoomUsingRatio: true, showSystemInfo: false, null);
    }

    void EnterNearestSystem()
    {
        Zoom.ClearInput();
        if (World.Galaxy is not { } galaxy)
            return;
        var (focus, best, nearest) = (Pan.CurrentPosition, Zoom.Distance * Reach, GalaxyNode.InvalidNode);
        for (var i = 0; i < galaxy.NodesCount; i++)
        {
            var distance = Vector2.Distance(new Vector2(focus.X, focus.Z), new Vector2(galaxy.XCoords[i], galaxy.YCoords[i]));
            if (distance < best)
                (best, nearest) = (distance, new GalaxyNode(i));
        }

        if (nearest.Index < 0)
            return;

        if (nearest.IsViewable)
        {
            Zoom.RememberSightOfGalaxy();
            NavigationSectionManager.ChangeNavigationSection(nearest.Address, Vector3.Zero, zoomUsingRatio: true, showSystemInfo: false, null);
        }
        else if (CanSelectPoi(nearest.ID) && !IsChosen(nearest.ID))
        {
            // The star's panel says why there is no way in.
            SelectPoi(nearest.ID);
        }
    }

    public bool IsChosen(long id) => _interaction != null && _interaction.IsOffering(id);
}
