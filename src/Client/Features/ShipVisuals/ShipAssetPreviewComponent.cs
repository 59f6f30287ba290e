#nullable enable
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.AssetBundles;
using Vantro.Engine;
using Vantro.Orvex.Cosmetics;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Ships;

/// <summary>Loads the ship that a stage shows. The one before stays until the new one is there.</summary>
public class ShipAssetPreviewComponent : ShipStage
{
    static readonly List<ShipAssetPreviewComponent> s_all = [];

    /// <summary>Its effects go from ship to ship.</summary>
    [Stored] ShipFxHandle _fxHandler = null!;
    [Stored] ShipController _parts = null!;

    ShipLoader _loader = null!;
    ShipFittings _fittings = null!;
    int _side;

    /// <summary>That of the section before may still be there.</summary>
    public static ShipAssetPreviewComponent? Newest => s_all.LastOrDefault();

    /// <summary>The way to look at the ship part by part.</summary>
    public ShipController Parts => _parts;

    protected override void OnCreated()
    {
        base.OnCreated();
        _loader = new ShipLoader(SceneObject, Stand);
        _fittings = new ShipFittings(SceneObject);
        s_all.Add(this);
    }

    protected override void OnDestroyed()
    {
        _loader.Stop();
        _fittings.Stop();
        s_all.Remove(this);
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

    protected override void OnFitted(SceneObject ship) => _fittings.MoveTo(ship);

    void Load(AssetBundleResource? model, FleetPlayerData? fleet, int side, Cosmetic? fitting)
    {
        _side = side;
        _loader.Request(model);
        _fittings.Request(fitting);
        _fxHandler.SetData(fleet);
    }

    void Stand(SceneObject? template)
    {
        _fittings.MoveTo(null);
        var ship = Put(template, _side);
        _fxHandler.Transform.SetParent(ship == null ? Transform : ship.Transform, false);
    }
}
