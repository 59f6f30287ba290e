using System.Numerics;
using Vantro.Client.RuntimeSystem.Variables;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>Several of the player's fleets at one node of the galaxy, with their number.</summary>
public class NavigationStackedFleetEntity : NavigationAbstractEntity<StackedFleetData>
{
    const long NoStack = -1;

    [Stored] NavigationFleetSettings _sharedSettings;
    [Stored] SceneObject _scalingGo;
    [Stored] SceneObject _selectionReticule;
    [Stored] TextLocalizer _count;
    [Stored] IntVariable _selectedFleetID;

    public override long ID => Data?.ID ?? NoStack;
    public NavigationFleetSettings SharedSettings => _sharedSettings;

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            _scalingGo.Transform.LocalScale = new Vector3(CurrentScale);
        _selectionReticule.SetActive(Data.ContainsFleet(_selectedFleetID.Value));
    }

    public void UpdateData()
    {
        if (_poi != null)
            _poi.ID = Data.ID;
        Transform.LocalPosition = viewData.Place(Data);
        _count.SetLocalTextParameters([Data.FleetIds.Count]);
    }

    protected override void DidBindData() => UpdateData();
}
