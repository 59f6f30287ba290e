using System;
using System.Numerics;

namespace Vantro.Orvex.Ships;

/// <summary>
/// Loads the ship that a stage shows, in its own light and far away from everything else. The one before stays until the new one is there, and leaves
/// while that comes in.
/// </summary>
public class ShipAssetPreviewComponent : ShipStage
{
    const float PassTime = 0.6f;
    const float PassDistance = 34;

    static readonly Vector3 FarAway = new(20000, 0, 0);

    /// <summary>The handle whose effects go from ship to ship.</summary>
    [Stored] ShipFxHandle _fxHandler;

    ShipLoader Loader => field ??= new ShipLoader(SceneObject, Stand);
    ShipFittings Fittings => field ??= new ShipFittings(SceneObject);
    SceneObject? _ship;
    SceneObject? _leaving;
    int _side;
    float _pass = 1;
    bool _isFitted = true;

    protected override void OnCreated()
    {
        base.OnCreated();
        Transform.Position = FarAway;
        Parts.Camera.SceneObject.AddComponent<ShadowVolumeRenderer>();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Loader.Stop();
        Fittings.Stop();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!_isFitted && ShipFit.TryFit(_ship!, _size))
        {
            _isFitted = true;
            Fittings.MoveTo(_ship);
            _ship!.GetComponentsInChildren<DetailRenderer>().ForEach(static hull => hull.SceneObject.AddComponent<ShadowVolume>());
        }

        if (_pass < 1)
            Pass();
    }

    /// <summary>A hull in a skin that perhaps nobody wears yet.</summary>
    /// <param name="fleet">Whose effects it shows; none for a ship that nobody has.</param>
    /// <param name="fitting">A cloak or a refit that it tries on.</param>
    public void LoadShip(long hullId, long skinId, FleetPlayerData? fleet, Cosmetic? fitting = null)
    {
        ShipCosmeticsUtils.TryGetShipHullResource(hullId, skinId, out var model);
        Load(model, fleet, 0, fitting);
    }

    /// <summary>A ship as its owner sees it.</summary>
    /// <param name="side">From where it comes: 1 right, -1 left, 0 to be there.</param>
    public void LoadShip(Ship? ship, FleetPlayerData? fleet, int side)
    {
        AssetBundleResource? model = null;
        if (ship?.Hull != null)
            ShipCosmeticsUtils.TryGetShipResource(ship, out model);
        Load(model, fleet, side, ShipCosmeticsUtils.GetRefit(ship));
    }

    public void LoadEmptyShip() => Load(null, null, 0, null);

    void Load(AssetBundleResource? model, FleetPlayerData? fleet, int side, Cosmetic? fitting)
    {
        _side = side;
        Loader.Request(model);
        Fittings.Request(fitting);
        _fxHandler.SetData(fleet);
        if (fitting is { Slot: Cosmetic.CosmeticSlot.Ship_Cloaking })
            GameEvents.SHIPMANAGEMENT_STATUS_SHIP_CLOAKING_SHOWING_UP.Post();
    }

    void Stand(SceneObject? template)
    {
        Fittings.MoveTo(null);
        if (_leaving != null)
            Destroy(_leaving);
        (_leaving, _pass) = (_ship, _side == 0 ? 1 : 0);
        _ship = template == null ? null : Instantiate(template, _place);
        _isFitted = _ship == null;
        Pass();
        _fxHandler.Transform.SetParent(_ship == null ? Transform : _ship.Transform, false);
        _fxHandler.SetModel(_ship);
    }

    void Pass()
    {
        _pass = Math.Min(1, _pass + Clock.Delta / PassTime);
        var rest = MathF.Pow(1 - _pass, 3);
        if (_ship != null)
            _ship.Transform.Position = _place.Position + new Vector3(_side * PassDistance * rest, 0, 0);
        if (_leaving == null)
            return;

        _leaving.Transform.Position = _place.Position - new Vector3(_side * PassDistance * (1 - rest), 0, 0);
        if (_pass < 1)
            return;
        Destroy(_leaving);
        _leaving = null;
    }
}
