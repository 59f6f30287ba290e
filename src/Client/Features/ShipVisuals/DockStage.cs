#nullable enable
using System;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Cosmetics;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Ships;

/// <summary>A ship in its own light, which turns slowly. Another one comes in from the side while it leaves.</summary>
public class DockStage : Behaviour
{
    const long NoSkin = -1;
    const float PassTime = 0.6f;
    const float PassDistance = 34;
    const float FlashTime = 1.4f;
    const float FlashIntensity = 9;
    const float GlowIntensity = 2.2f;
    const float DegreesASecond = 7;
    const float MostTilt = 40;

    [Stored] Transform _place = null!;
    [Stored] Light _flash = null!;

    /// <summary>What the largest of a ship's measures becomes.</summary>
    [Stored] float _size = 10;

    AssetBundleResource? _wanted;
    SceneObject? _ship;
    SceneObject? _leaving;
    int _side;
    float _pass = 1;
    float _sinceFlash = FlashTime;
    bool _isFitted;
    bool _isGlowing;
    float _yaw = 32;
    float _tilt = -18;

    /// <param name="side">From where it comes: 1 right, -1 left, 0 to be there.</param>
    public void Show(Ship? ship, int side)
    {
        AssetBundleResource? model = null;
        if (ship?.Hull?.IdRefs is { } refs && !(ship.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Ship_Hull, out var look)
            ? ShipCosmeticsUtils.TryGetShipCosmeticResource(refs.ArtId, look, out model)
            : ShipCosmeticsUtils.TryGetShipResource(refs.ArtId, NoSkin, out model)))
            model = null;
        if (ReferenceEquals(model, _wanted))
            return;

        (_wanted, _side) = (model, side);
        if (model == null)
            Put(null);
        else
            model.GetLoadedResource<SceneObject>(this, template => Arrive(model, template), null, SceneObject);
    }

    public void Glow(bool isOn) => _isGlowing = isOn;

    public void Flash() => _sinceFlash = 0;

    public void Turn(Vector2 degrees) => (_yaw, _tilt) = (_yaw + degrees.X, Math.Clamp(_tilt + degrees.Y, -MostTilt, MostTilt));

    protected override void OnUpdate()
    {
        _yaw += DegreesASecond * Clock.Delta;
        _place.LocalRotation = Turns.FromDegrees(new Vector3(_tilt, 0, 0)) * Turns.FromDegrees(new Vector3(0, _yaw, 0));
        _sinceFlash = Math.Min(FlashTime, _sinceFlash + Clock.Delta);
        var breath = _isGlowing ? GlowIntensity * (0.7f + 0.3f * MathF.Sin((float)Clock.Time * 2.4f)) : 0;
        _flash.Intensity = breath + FlashIntensity * MathF.Pow(1 - _sinceFlash / FlashTime, 2);
        if (!_isFitted)
            Fit();
        if (_pass < 1)
            Pass();
    }

    /// <summary>Only the newest request counts.</summary>
    void Arrive(AssetBundleResource model, SceneObject template)
    {
        if (ReferenceEquals(model, _wanted))
            Put(Instantiate(template, _place));
    }

    void Put(SceneObject? ship)
    {
        if (_leaving != null)
            Destroy(_leaving);
        (_leaving, _ship, _isFitted, _pass) = (_ship, ship, ship == null, _side == 0 ? 1 : 0);
        Pass();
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

    /// <summary>A hull has no size before a worker has built it.</summary>
    void Fit()
    {
        var largest = 0f;
        foreach (var renderer in _ship!.GetComponentsInChildren<Renderer>())
        {
            if (renderer is DetailRenderer { Meshes: [var mesh, ..] })
                largest = Math.Max(largest, Math.Max(mesh.Bounds.Size.X, Math.Max(mesh.Bounds.Size.Y, mesh.Bounds.Size.Z)));
        }

        if (largest <= 0)
            return;
        _ship.Transform.LocalScale = new Vector3(_size / largest);
        _isFitted = true;
    }
}
