using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A body of a system besides its planets.</summary>
public class NavigationCelestialObjectEntity : NavigationAbstractEntity<CelestialObjectIconData>
{
    const long NoObject = -1;
    const long NoAlliance = -1;

    [Stored] NavigationPlanetSettings _sharedSettings;
    [Stored] SceneObject _meshLODGroup;

    /// <summary>Marks a free mooring. At one that is taken the station itself is seen.</summary>
    [Stored] SceneObject _allianceContainer;

    public override long ID => Data?.ID ?? NoObject;

    /// <inheritdoc cref="NavigationPlanetEntity.Body"/>
    public Transform Body => _meshLODGroup.Transform;

    protected override void OnEnabled() => Hear(ref SystemEvents.AllianceContainerUpdatedEvent, MarkFreeMooring);

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            UpdateLODGroupScale(CurrentScale);
    }

    public void UpdateLODGroupScale(float scale) => _meshLODGroup.Transform.LocalScale = new Vector3(scale * _sharedSettings.PlanetScaleMultiplier);

    protected override void DidBindData()
    {
        if (_poi != null)
        {
            _poi.Enabled = true;
            _poi.ID = Data.ID;
        }

        SceneObject.Name = $"CelestialObjectEntity [Id: {Data.ID}]";
        Transform.LocalPosition = viewData.Place(Data);
        UpdateLODGroupScale(CurrentScale);
        MarkFreeMooring(null);
    }

    void MarkFreeMooring(Dictionary<long, long>? containers) =>
        _allianceContainer.SetActiveWithNullCheck(Data is { IsAllianceContainer: true } && AllianceContainerManager.Instance.GetAllianceIdForContainer(ID) == NoAlliance);
}
