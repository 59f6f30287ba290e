using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Shows up to two burnt spots on a ship's hull. Lengths are counted in widths of the fire around them.</summary>
public class ShipDamageSetter : Behaviour
{
    const string Keyword = "SHIP_DAMAGE";

    /// <summary>A place outside of any hull.</summary>
    static readonly Vector4 Nowhere = new(9999, 9999, 9999, 1);

    static readonly int NoiseMultiID = NameHash.Of("_NoiseMulti");
    static readonly int NoiseDetailID = NameHash.Of("_NoiseDetail");
    static readonly int DamageFireColorID = NameHash.Of("_DamageFireColor");
    static readonly int DestructionPos1ID = NameHash.Of("_DestructionPos1");
    static readonly int DestructionPos2ID = NameHash.Of("_DestructionPos2");
    static readonly int BlacknessStrengthID = NameHash.Of("_BlacknessStrength");
    static readonly int FireSizeID = NameHash.Of("_FireSize");

    [Stored] float _noiseMultiply = 31.05f;
    [Stored] float _noiseDetail = 0.01f;
    [Stored] float _fireSize = 20;
    [Stored] float _blacknessStrength = 15;
    [Stored] Color _damageFireColor = Color.FromBytes(236, 152, 63);

    readonly List<Renderer> _renderers = new();
    readonly SphereDamage _sphereDamage = new();
    readonly List<DamageSphere> _spheres = new(2);
    AssetLODStreaming? _shipAssetStreaming;

    /// <summary>The first two are shown.</summary>
    public void AddSphere(DamageSphere sphere)
    {
        _spheres.Add(sphere);
        RefreshAllDamage();
    }

    public void RemoveSphere(DamageSphere sphere)
    {
        _spheres.Remove(sphere);
        RefreshAllDamage();
    }

    public SphereDamage GetSettings()
    {
        (_sphereDamage.noiseMultiply, _sphereDamage.noiseDetail, _sphereDamage.damageFireColor) = (_noiseMultiply, _noiseDetail, _damageFireColor);
        _sphereDamage.setup |= _spheres.Count > 0;
        (_sphereDamage.sphere1Location, _sphereDamage.sphere2Location) = (PlaceOf(0), PlaceOf(1));
        return _sphereDamage;
    }

    /// <summary>Leaves a ship that was never hit as it is, so that it goes on to be drawn together with others.</summary>
    public void RefreshAllDamage()
    {
        if (!GetSettings().setup)
            return;

        foreach (var renderer in _renderers)
        {
            if (renderer == null)
                continue;
            foreach (var material in renderer.Materials)
                material.OrNull()?.SetKeyword(Keyword, true);
            RefreshDamage(renderer.Values);
        }
    }

    public void RefreshDamage(ShaderValues mat)
    {
        if (!_sphereDamage.setup)
            return;

        mat.SetFloat(NoiseMultiID, _sphereDamage.noiseMultiply);
        mat.SetFloat(NoiseDetailID, _sphereDamage.noiseDetail);
        mat.SetColor(DamageFireColorID, _sphereDamage.damageFireColor);
        mat.SetVector(DestructionPos1ID, _sphereDamage.sphere1Location);
        mat.SetVector(DestructionPos2ID, _sphereDamage.sphere2Location);
        mat.SetFloat(BlacknessStrengthID, _blacknessStrength);
        mat.SetFloat(FireSizeID, _fireSize);
    }

    public void OnMaterialLoaded(Renderer renderer, Material? mat)
    {
        if (_renderers.Contains(renderer))
            return;
        _renderers.Add(renderer);
        RefreshAllDamage();
    }

    protected override void OnStarted()
    {
        _shipAssetStreaming = GetComponentInChildren<AssetLODStreaming>();
        if (_shipAssetStreaming != null)
            _shipAssetStreaming.OnMaterialLoadedCallback += OnMaterialLoaded;

        // A model that brings all with it.
        foreach (var renderer in GetComponentsInChildren<Renderer>())
            if (renderer is not MadeRenderer)
                OnMaterialLoaded(renderer, renderer.SharedMaterial);
    }

    Vector4 PlaceOf(int index) => index < _spheres.Count && _spheres[index].Transform is var place
        ? new Vector4(Transform.InversePoint(place.Position), place.LocalScale.X) : Nowhere;
}
