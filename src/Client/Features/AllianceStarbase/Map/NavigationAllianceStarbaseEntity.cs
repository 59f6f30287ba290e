#nullable disable
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>An alliance's station. Its record brings the model.</summary>
public class NavigationAllianceStarbaseEntity : NavigationAbstractEntity<AllianceStarbaseNavigationData>
{
    const long NoStation = -1;

    [Stored] NavigationPlanetSettings _sharedSettings;

    SceneObject _allianceStarbase;

    public override long ID => Data?.ID ?? NoStation;

    public override void UpdateShowingEntity()
    {
        if (FollowsScale)
            UpdateLODGroupScale(CurrentScale);
    }

    public void UpdateLODGroupScale(float scale)
    {
        if (_allianceStarbase != null)
            _allianceStarbase.Transform.LocalScale = new Vector3(scale * _sharedSettings.PlanetScaleMultiplier);
    }

    protected override void DidBindData()
    {
        if (_poi != null)
        {
            _poi.Enabled = !Data.NonInteractive;
            _poi.ID = Data.ID;
        }

        SceneObject.Name = $"AllianceStarbaseEntity [Id: {Data.ID}]";
        Transform.LocalPosition = viewData.Place(Data);
        _allianceStarbase = Data.LoadedStarbase;
        if (_allianceStarbase != null)
        {
            _allianceStarbase.Transform.SetParent(Transform);
            _allianceStarbase.Transform.LocalPosition = Vector3.Zero;
        }

        UpdateLODGroupScale(CurrentScale);
    }
}
