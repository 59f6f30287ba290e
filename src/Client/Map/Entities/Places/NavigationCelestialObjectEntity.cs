#nullable disable
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>A body of a system besides its planets.</summary>
public class NavigationCelestialObjectEntity : NavigationAbstractEntity<CelestialObjectIconData>
{
    const long NoObject = -1;

    [Stored] NavigationPlanetSettings _sharedSettings;
    [Stored] SceneObject _meshLODGroup;
    [Stored(Optional = true)] SceneObject _allianceContainer;

    public override long ID => Data?.ID ?? NoObject;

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
        _allianceContainer.SetActiveWithNullCheck(Data.IsAllianceContainer);
    }
}
