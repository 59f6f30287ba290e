namespace Vantro.Orvex.Navigation;

/// <summary>The name of one of the player's fleets while it travels through the galaxy.</summary>
public class NavigationGalaxyFleetWidget : Widget<FleetPlayerData>
{
    [Stored] TextLocalizer _playerName;

    protected override void OnDidBindContext()
    {
        _playerName.SetIdentifierParams(Context.Index);
        Hear(Context.DirtyFlagsObservable, OnGameDataUpdated);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _playerName.SceneObject.SetActive(Context.IsDeployed && FleetsManager.Instance.IsFleetVisibleInGalaxyCourse(Context));
    }

    void OnGameDataUpdated(int flags) => RefreshAppearance();
}
