namespace Vantro.Orvex.Navigation;

/// <summary>How many of the player's fleets wait at a star, where it is more than one.</summary>
public class NavigationStackedFleetWidget : Widget<StackedFleetData>
{
    [Stored] SceneObject _badge;
    [Stored] TextLocalizer _count;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _badge.SetActive(Context.HaveStackedFleets);
        _count.SetTextParameters(Context.FleetIds.Count);
    }
}
