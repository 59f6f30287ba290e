namespace Vantro.Orvex.Ships;

/// <summary>
/// Puts the ship of a fleet into its dock, or for a while another one that the player thinks of taking. Of several quick choices only the last one
/// ever stands there.
/// </summary>
public class FleetPopulator : Behaviour
{
    [Stored] Transform _shipPosition;

    ShipLoader Loader => field ??= new ShipLoader(SceneObject, Put);
    ShipLoader PreviewLoader => field ??= new ShipLoader(SceneObject, PutPreview);
    ShipFittings Fittings => field ??= new ShipFittings(SceneObject);
    ShipFittings PreviewFittings => field ??= new ShipFittings(SceneObject);
    SceneObject? _shipInstance;
    SceneObject? _previewShip;
    AssetBundleResource? _model;
    AssetBundleResource? _previewModel;
    Cosmetic? _refit;
    bool _keepsPreview;
    float? _length;

    /// <summary>The dock shows another ship than before, or none.</summary>
    public HubEvent DidInstantiateShipEvent;

    public Transform Place => _shipPosition;
    public bool IsPreviewing => _previewShip != null;

    /// <summary>The length in the measures of its place. Null without a ship, and while a worker still builds it.</summary>
    public float? ShipLength => Shown == null ? null : _length ??= ShipFit.Measure(Shown);

    SceneObject? Shown => _previewShip != null ? _previewShip : _shipInstance;

    /// <summary>Lets the ship cast shadows where the camera draws any.</summary>
    public void CastShadows()
    {
        if (ShipLength == null || Shown!.GetComponentInChildren<ShadowVolume>() != null)
            return;
        Shown.GetComponentsInChildren<DetailRenderer>().ForEach(static hull => hull.SceneObject.AddComponent<ShadowVolume>());
    }

    /// <param name="ship">Null for an empty dock.</param>
    public void RequestFleetSpawn(Ship? ship)
    {
        _model = ship != null && ShipCosmeticsUtils.TryGetShipResource(ship, out var model) ? model : null;
        _refit = ShipCosmeticsUtils.GetRefit(ship);
        Loader.Request(_model);
        Fittings.Request(_refit);
    }

    /// <summary>The scanner draws it before it is seen.</summary>
    public void PreviewShip(Ship ship)
    {
        _keepsPreview = false;
        var refit = ShipCosmeticsUtils.GetRefit(ship);
        var looksOther = ShipCosmeticsUtils.TryGetShipResource(ship, out var model) && !(ReferenceEquals(model, _model) && refit?.Id == _refit?.Id);
        _previewModel = looksOther ? model : null;
        PreviewLoader.Request(_previewModel);
        PreviewFittings.Request(looksOther ? refit : null);
    }

    /// <param name="keepTheShip">The fleet gets it, so that it stays until the dock has its own.</param>
    public void EndPreview(bool keepTheShip)
    {
        _keepsPreview = keepTheShip && !ReferenceEquals(_previewModel, _model);
        if (_keepsPreview)
            return;
        PreviewLoader.Request(null);
        PreviewFittings.Request(null);
    }

    protected override void OnDestroyed()
    {
        Loader.Stop();
        PreviewLoader.Stop();
        Fittings.Stop();
        PreviewFittings.Stop();
    }

    void Put(SceneObject? template)
    {
        if (_shipInstance != null)
            Destroy(_shipInstance);
        _shipInstance = template == null ? null : Instantiate(template, _shipPosition);
        Fittings.MoveTo(_shipInstance);
        if (_keepsPreview)
            EndPreview(false);
        Show();
    }

    void PutPreview(SceneObject? template)
    {
        if (_previewShip != null)
        {
            if (StarbaseShipController.Instance.OrNull() is { } previous)
                previous.LodTransitionRunner.Reset();
            Destroy(_previewShip);
        }

        _previewShip = template == null || _previewModel == null ? null : AssetLODStreaming.Wrap(_previewModel, _shipPosition);
        PreviewFittings.MoveTo(_previewShip);
        Show();
        if (_previewShip != null && StarbaseShipController.Instance.OrNull() is { } controller)
            controller.LodTransitionRunner.InitTransition(_previewShip, null);
    }

    void Show()
    {
        _length = null;
        if (_shipInstance != null)
            _shipInstance.SetActive(_previewShip == null);
        DidInstantiateShipEvent.Raise();
    }
}
