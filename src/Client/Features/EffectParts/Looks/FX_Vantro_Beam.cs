using System;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Lets what a line shows run along it, and the line grow thin.</summary>
public class FX_Vantro_Beam : Behaviour
{
    static readonly int MainTiling = NameHash.Of("_MainTex_ST");
    static readonly int AltTiling = NameHash.Of("_AltTex_ST");

    /// <summary>Take turns on it.</summary>
    [Stored] Texture[] BeamFrames = [];

    /// <summary>Seconds that each of them stays.</summary>
    [Stored] float FrameStep;

    /// <summary>How often the picture repeats; with <see cref="PreserveUVs"/> on each unit of its depth.</summary>
    [Stored] float BeamTiling = 1;
    [Stored] bool AnimateUV;
    [Stored] bool PreserveUVs;

    /// <summary>Pictures that pass in a second.</summary>
    [Stored] float UVTime;

    /// <summary>Seconds before it grows thin, and while it does.</summary>
    [Stored] float ScaleDelay;
    [Stored] float ScaleDuration = 0.5f;

    /// <summary>What remains of its width.</summary>
    [Stored] float ScaleAmount = 0.5f;
    [Stored] float StartWidth = 1;
    [Stored] float EndWith = 0.85f;

    LineRenderer? _line;
    float _initialBeamOffset;
    float _elapsed;

    protected override void OnStarted()
    {
        _initialBeamOffset = SharedDice.Range(0f, 5f);
        Apply();
    }

    protected override void OnUpdate()
    {
        _elapsed += Clock.Delta;
        Apply();
    }

    void Apply()
    {
        if (_line == null)
            _line = GetComponent<LineRenderer>();
        if (_line == null)
            return;

        var thin = Math.Clamp((_elapsed - ScaleDelay) / Math.Max(0.01f, ScaleDuration), 0, 1);
        _line.WidthOverLength = Curve.Line(0, StartWidth, 1, EndWith);
        _line.Width = float.Lerp(1, ScaleAmount, thin);
        if (BeamFrames.Length > 0)
            _line.Values.SetTexture(Material.MainTextureId, BeamFrames[FrameStep > 0 ? (int)(_elapsed / FrameStep) % BeamFrames.Length : 0]);

        var tiling = PreserveUVs ? BeamTiling * _line.Bounds.Size.Z : BeamTiling;
        var offset = AnimateUV ? _initialBeamOffset + (float)Clock.Time * UVTime * BeamTiling : 0;
        _line.Values.SetVector(MainTiling, new Vector4(tiling, 1, offset, 0));
        _line.Values.SetVector(AltTiling, new Vector4(tiling, 1, offset, 0));
    }
}
