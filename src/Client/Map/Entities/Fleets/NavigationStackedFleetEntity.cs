using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The player's fleets that wait at a star. A ring says that the chosen one is among them; how many there are, the label tells.</summary>
public class NavigationStackedFleetEntity : NavigationAbstractEntity<StackedFleetData>
{
    const long NoStack = -1;

    [Stored] Transform _scalingGo;
    [Stored] SceneObject _selectionReticule;

    public override long ID => Data?.ID ?? NoStack;

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            _scalingGo.LocalScale = new Vector3(CurrentScale);

        var isChosen = Data.ContainsFleet(FleetsManager.Instance.GetSelectedFleetID());
        if (_selectionReticule.ActiveSelf != isChosen)
            _selectionReticule.SetActive(isChosen);
    }

    protected override void DidBindData() => Transform.LocalPosition = viewData.Place(Data);
}
