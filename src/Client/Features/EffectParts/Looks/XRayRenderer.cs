using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Looks through the ships below it, or through a piece of the interface.</summary>
public class XRayRenderer : Behaviour
{
    /// <summary>Ships have the first from close up and the second from afar.</summary>
    static readonly string[] ShipShaders = ["hull", "hull-far"];

    static readonly int ScanlineTexture = NameHash.Of("_ScanlineTex");
    static readonly int ScanlineTiling = NameHash.Of("_ScanlineTex_ST");
    static readonly int BaseColor = NameHash.Of("_BaseColor");
    static readonly int RimColor = NameHash.Of("_RimColor");
    static readonly int ScanlineColor = NameHash.Of("_ScanlineColor");
    static readonly int FresnelPower = NameHash.Of("_FresnelPower");
    static readonly int PremultiplyFactor = NameHash.Of("_PremultiplyFactor");
    static readonly int TrembleSpeed = NameHash.Of("_TrembleSpeed");
    static readonly int TrembleAmplitude = NameHash.Of("_TrembleAmplitude");

    /// <summary>Asks for x-rays from the next frame on.</summary>
    [Stored] public bool ChangeNow;

    /// <summary>The interface, and not ships.</summary>
    [Stored] bool _uiPass;

    /// <summary>A texture whose rows run down the screen. Without one the lines are all alike.</summary>
    [Stored(Optional = true)] Texture? _scanlineTexture;
    [Stored] int _scanlineTextureTile = 100;
    [Stored] Color _baseColor = new(0.10f, 0.32f, 0.52f);
    [Stored] Color _rimColor = new(0.55f, 0.88f, 1);
    [Stored] Color _scanlineColor = new(0.45f, 0.85f, 1);
    [Stored] float _fresnelPower = 2;

    /// <summary>How much it hides of what lies behind.</summary>
    [Stored] float _premultiplyFactor = 0.5f;
    [Stored] float _trembleSpeed = 100;
    [Stored] float _trembleAmplitude = 0.01f;

    /// <summary>The ships, with what they wore before.</summary>
    readonly List<(Renderer Renderer, Material?[] Materials)> _ships = [];
    readonly List<(Graphic Graphic, Material? Material, Color Tint)> _graphics = [];
    Material? _xray;

    /// <param name="changeToXray">False to see everything as it was.</param>
    public void Refresh(bool changeToXray)
    {
        if (!changeToXray)
        {
            Clear();
            return;
        }

        if (_xray == null && Shader.Find(_uiPass ? "ui-x-ray" : "x-ray") is { } shader)
            _xray = new Material(shader);
        if (_xray == null)
            return;

        UpdateMaterial();
        if (_uiPass)
            ChangeInterface();
        else
            ChangeShips();
    }

    protected override void OnUpdate()
    {
        if (ChangeNow)
        {
            ChangeNow = false;
            Refresh(true);
        }

        UpdateMaterial();
    }

    protected override void OnDestroyed()
    {
        Clear();
        Destroy(_xray);
    }

    void ChangeShips()
    {
        foreach (var renderer in GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            var materials = renderer.SharedMaterials;
            if (!Array.Exists(materials, IsOfShip))
                continue;

            _ships.Add((renderer, materials));
            renderer.SharedMaterials = Array.ConvertAll(materials, material => IsOfShip(material) ? _xray : material);
        }

        static bool IsOfShip(Material? material) => material != null && ShipShaders.Contains(material.Shader.Name);
    }

    void ChangeInterface()
    {
        foreach (var graphic in GetComponentsInChildren<Graphic>(includeInactive: true))
        {
            if (graphic.Material == _xray)
                continue;

            _graphics.Add((graphic, graphic.Material, graphic.Tint));

            // Letters are drawn by themselves; they only take the colour.
            if (graphic is Label)
                graphic.Tint = _rimColor;
            else
                graphic.Material = _xray;
        }
    }

    void Clear()
    {
        foreach (var (renderer, materials) in _ships)
        {
            if (renderer != null)
                renderer.SharedMaterials = materials;
        }

        foreach (var (graphic, material, tint) in _graphics)
        {
            if (graphic != null)
                (graphic.Material, graphic.Tint) = (material, tint);
        }

        _ships.Clear();
        _graphics.Clear();
    }

    void UpdateMaterial()
    {
        if (_xray == null)
            return;

        var values = _xray.Values;
        values.SetTexture(ScanlineTexture, _scanlineTexture);
        values.SetVector(ScanlineTiling, new Vector4(1, _scanlineTextureTile, 0, 0));
        values.SetColor(BaseColor, _baseColor);
        values.SetColor(RimColor, _rimColor);
        values.SetColor(ScanlineColor, _scanlineColor);
        values.SetFloat(FresnelPower, _fresnelPower);
        values.SetFloat(PremultiplyFactor, _premultiplyFactor);
        values.SetFloat(TrembleSpeed, _trembleSpeed);
        values.SetFloat(TrembleAmplitude, _trembleAmplitude);
    }
}
