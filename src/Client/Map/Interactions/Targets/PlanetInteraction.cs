/*
 * Turns the attributes of the tapped node into one interaction type for the panel. Offer tests
 * them in a fixed order, and HideAll stands for nothing to offer: it hides the panel and finishes
 * with false, without tracking the Poi.
 */
namespace Vantro.Orvex.Navigation.Interactions.Planet;

/// <summary>A tap on a planet or a mine. What it has to offer decides; the first counts.</summary>
public class PlanetInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        // A missing Poi and an unknown node both end up as HideAll.
        var type = Poi != null && GameWorldManager.Instance.GetTreeNode(Poi.ID) is { } node ? Offer(node) : InputInteractionType.HideAll;
        if (type == InputInteractionType.HideAll)
        {
            Panel.SetInputInteractionType(type);
            Finish(false);
            return;
        }

        Panel.Track(Poi);
        Panel.SetInputInteractionType(type);
        Finish(true);
    }

    static InputInteractionType Offer(TreeNode node)
    {
        var attributes = node.ParsedAttributes;
        // The order is the priority: a mineable planet with missions opens as
        // TapPlanetWithMissions. A non-interactive node gives TapEmptySpace, which isn't HideAll,
        // so it is still tracked and finishes with true.
        return attributes.MissionsAvailable ? InputInteractionType.TapPlanetWithMissions
            : attributes.Mineable || attributes.DockingPointType == DockPointType.CAPTURING ? InputInteractionType.TapPlanetWithMining
            : attributes.TerritoryEmbassy ? InputInteractionType.TapPlanetWithTerritoryEmbassy
            : attributes.NonInteractive ? InputInteractionType.TapEmptySpace
            : GameWorldManager.Instance.GetStaticTreeNodeType(node) == StaticNodeType.PlayerContainer ? InputInteractionType.TapPlanetMoveStarbase
            : InputInteractionType.HideAll;
    }
}
