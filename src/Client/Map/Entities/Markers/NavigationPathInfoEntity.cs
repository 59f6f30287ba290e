/*
 * Places a lane's marker once, when its connection is bound, so nothing is left to do each frame.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>Marks a lane that asks for something, halfway between its systems.</summary>
public class NavigationPathInfoEntity : NavigationAbstractEntity<GalaxyNodeConnection>
{
    [Stored] SceneObject[] _lockedObjects = [];
    [Stored] SceneObject[] _oneWayObjects = [];
    [Stored] NavigationPathInfoSettings _settings;

    public override long ID => Data.ID;
    public NavigationPathInfoSettings SharedSettings => _settings;

    public override void UpdateShowingEntity()
    {
    }

    protected override void DidBindData()
    {
        Transform.LocalPosition = viewData.Place(Data);
        // A pooled entity is bound again for other lanes, so without this it would keep the former
        // one's id.
        if (_poi != null)
            _poi.ID = Data.ID;
    }
}
