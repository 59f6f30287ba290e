namespace Vantro.Orvex.Ships;

/// <summary>A ship as its yard would build it.</summary>
public class HullSpecPassthroughWidget : Widget<HullSpec>, IDataContextProvider
{
    [Stored(Optional = true)] HullInfoWidget? _hullInfoWidget;
    [Stored(Optional = true)] IRewardableWidget? _iRewardableWidget;
    [Stored] ImageResourceLoader _image;

    protected override void OnDidBindContext()
    {
        var ship = OrvexApp.Service<FleetService>().CreateSyntheticShip(m_context, cacheResult: true);
        _hullInfoWidget.Present(this, ship);
        _iRewardableWidget.Present(this, ship);
        _image.ShowShip(ship);
    }

    protected override void OnAboutToReleaseContext()
    {
        _hullInfoWidget.Drop();
        _iRewardableWidget.Drop();
        _image.ShowShip(null);
    }
}
