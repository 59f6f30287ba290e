namespace Vantro.Orvex.Navigation;

/// <summary>Where the sign of a star stands, also while the star is so far away that it is only a point.</summary>
public class NavigationStarSignEntity : NavigationAbstractEntity<GalaxyNode>
{
    public override long ID => Data.ID;

    public override void UpdateShowingEntity()
    {
    }

    protected override void DidBindData() => Transform.LocalPosition = viewData.Place(Data, NodeDepth.Galaxy);
}
