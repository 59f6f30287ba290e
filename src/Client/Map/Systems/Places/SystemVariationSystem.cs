using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Gives a system its own colours: what lies flat in its background, and a table of colours for each layer of depth.</summary>
public class SystemVariationSystem : RuntimeSystem
{
    static readonly int GalaxyLut = NameHash.Of("_GalaxyLut");
    static readonly int GalaxyLutParams = NameHash.Of("_GalaxyLut_Params");

    /// <summary>True at stations, which are seen from close up.</summary>
    [Stored] bool _isExterior;
    [Stored] public RendererRuntimeSet BGSet = null!;
    [Stored] public RendererRuntimeSet MGSet = null!;
    [Stored] public RendererRuntimeSet FGSet = null!;
    [Stored(Optional = true)] Texture? _defaultLut;
    [Stored(Optional = true)] SystemVariationConfig? _emptyConfig;
    [Stored] FlatRenderableLoaderVariable _loader = null!;

    SystemVariationConfig? _currentVariationConfig;

    public override void Initialize()
    {
        BGSet.Clear();
        MGSet.Clear();
        FGSet.Clear();
    }

    public void Load(SystemVariationConfigCollection collection, SystemVariationSelectorConfig selector)
    {
        var index = selector.Index;
        if (index < 0 || index >= collection.Configs.Length)
        {
            Debug.LogErrorFormat("Index in config {0} is greater than the number of configs in {1}. Falling back to 0.", index, collection.Name);
            index = 0;
        }

        _currentVariationConfig = collection.Configs.Length > 0 ? collection.Configs[index] : _emptyConfig;
        UpdateInternal();
    }

    public void Unload()
    {
        _currentVariationConfig = _emptyConfig;
        UpdateInternal();
    }

    void UpdateInternal()
    {
        var (loader, variation) = (_loader.Value, _currentVariationConfig);
        if (loader != null && variation == null)
        {
            loader.Unload();
        }
        else if (loader != null && variation != null)
        {
            loader.Load(_isExterior ? variation.ExteriorViewConfig : variation.SystemViewConfig);
            SetBlock(BGSet, variation.BGLUT);
            SetBlock(MGSet, variation.MGLUT);
            SetBlock(FGSet, variation.FGLUT);
        }

        if (_defaultLut != null)
            SetLut(Shader.Globals, _defaultLut);
    }

    static void SetBlock(RendererRuntimeSet set, Texture? lut)
    {
        if (lut == null)
            return;

        foreach (var renderer in set.Span)
            if (renderer != null)
                SetLut(renderer.Values, lut);
    }

    static void SetLut(ShaderValues values, Texture lut)
    {
        values.SetTexture(GalaxyLut, lut);
        values.SetVector(GalaxyLutParams, new Vector4(1f / lut.Width, 1f / lut.Height, lut.Height - 1, 1));
    }
}
