using System.Numerics;

namespace Vantro.Client.ShadowVolumes;

/// <summary>The light from which <see cref="ShadowVolume"/>s turn away.</summary>
public class ShadowVolumeSource : Behaviour
{
    static readonly int ColorId = NameHash.Of("_shadowVolumeColor");
    static readonly int SourceId = NameHash.Of("_shadowVolumeSource");
    static readonly int BiasId = NameHash.Of("_shadowVolumeExtrudeBias");
    static readonly int AmountId = NameHash.Of("_shadowVolumeExtrudeAmount");

    /// <summary>A colour whose alpha says how much of the shaded picture it replaces.</summary>
    [Stored] Color shadowColor = new(0, 0, 0, 0.5f);

    [Stored] float extrudeBias = 0.03f;
    [Stored] float extrudeAmount = 100;

    public Color ShadowColor { set => shadowColor = value; }

    /// <summary>How far behind a lit surface its shadow begins.</summary>
    public float ExtrudeBias { set => extrudeBias = value; }

    /// <summary>The length of a shadow.</summary>
    public float ExtrudeAmount { set => extrudeAmount = value; }

    protected override void OnLateUpdate()
    {
        var values = Shader.Globals;
        var isSun = GetComponent<Light>()?.Kind is null or LightKind.Directional;
        values.SetVector(SourceId, isSun ? new Vector4(-Transform.Forward, 0) : new Vector4(Transform.Position, 1));
        values.SetFloat(BiasId, extrudeBias);
        values.SetFloat(AmountId, extrudeAmount);
        values.SetColor(ColorId, shadowColor);
    }
}
