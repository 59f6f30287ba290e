using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Marks where something has to be brought.</summary>
public class NavigationMissionDeliveryEntity : NavigationAbstractEntity<MissionIconData>
{
    const long NoMission = -1;

    [Stored] NavigationMissionDeliverySettings _sharedSettings;
    [Stored] SceneObject _meshLODGroup;

    public override long ID => Data?.ID ?? NoMission;
    public NavigationMissionDeliverySettings SharedSettings => _sharedSettings;

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            _meshLODGroup.Transform.LocalScale = new Vector3(CurrentScale);
    }

    public void UpdateData()
    {
        if (_poi != null)
            _poi.ID = Data.ID;
        Transform.LocalPosition = viewData.Place(Data);
    }

    protected override void DidBindData() => UpdateData();
}
