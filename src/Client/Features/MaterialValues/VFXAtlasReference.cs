using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>The shapes of flashing lights in one picture, and the meshes of all lights that are made of it.</summary>
public class VFXAtlasReference : SettingsAsset
{
    [Stored] public Texture TextureAtlas = null!;

    /// <summary>The left, lower, right and upper side of each shape.</summary>
    [Stored] public Vector4[] UVs = [];

    public Dictionary<FlashingQuadEncoder.Settings, Mesh> MeshCache { get; } = new();

    /// <summary>Four corners, or none for a shape that isn't there.</summary>
    public Vector2[] GetUV(int index, int offset)
    {
        if (index < 0 || index >= UVs.Length)
            return [];

        var (left, low, right, high) = (UVs[index].X, UVs[index].Y, UVs[index].Z, UVs[index].W);
        return offset != 0 ? [new(left, high), new(left, low), new(right, low), new(right, high)] : [new(left, low), new(right, high), new(right, low), new(left, high)];
    }

    protected override void OnLoaded() => Shader.Globals.SetTexture("_FlashingAtlas", TextureAtlas);

    protected override void OnDisabled() => MeshCache.Clear();
}
