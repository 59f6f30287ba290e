using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Marks where a mission leads to, and the fleet that has to go there.</summary>
public class NavigationMissionLocationEntity : NavigationAbstractEntity<MissionIconData>
{
    const long NoMission = -1;

    [Stored] NavigationMissionLocationSettings _sharedSettings;
    [Stored] SceneObject _meshStandardLODGroup;
    [Stored] SceneObject _meshRequiredFleetLODGroup;

    /// <summary>A mesh for each of the player's fleets.</summary>
    [Stored] SceneObject[] _meshRequiredFleet = [];
    [Stored] Tutorial3dComponent _tutorialComponent;

    public override long ID => Data?.ID ?? NoMission;
    public NavigationMissionLocationSettings SharedSettings => _sharedSettings;

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            (_meshStandardLODGroup.ActiveSelf ? _meshStandardLODGroup : _meshRequiredFleetLODGroup).Transform.LocalScale = new Vector3(CurrentScale);
    }

    public void UpdateData()
    {
        if (_poi != null)
            (_poi.ID, _poi.Enabled, _poi.InteractableType) = (Data.ID, true, InteractableType.MissionLocation);
        _tutorialComponent.TutorialId = TutorialManager.Instance.GetMissionMarkerID(Data.ID);
        Transform.LocalPosition = viewData.Place(Data);
        DisableAllMeshes();
        if (Data.ValidAssociatedFleet() && _meshRequiredFleet.Length > 0)
            _meshRequiredFleet[Math.Clamp(Data.RequiredFleetIdentifier, 0, _meshRequiredFleet.Length - 1)].SetActive(true);
        else
            _meshStandardLODGroup.SetActive(true);
    }

    public void DisableAllMeshes()
    {
        GameObjectUtils.SetGameObjectsActive(_meshRequiredFleet, false);
        _meshStandardLODGroup.SetActive(false);
    }

    protected override void DidBindData() => UpdateData();
}
