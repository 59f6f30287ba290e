using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>Rings around a planet, of a given picture or of colours that the game's dice mix.</summary>
public class GasGiantRings : Behaviour
{
    const int GradientWidth = 128;

    [Stored] public bool useTextureInstead;
    [Stored(Optional = true)] public Texture? ringsTexture;
    [Stored] public Color sourceColor1 = new(0, 0, 1);
    [Stored] public Color sourceColor2 = new(0, 0, 1);
    [Stored] public Color sourceColor3 = new(0, 0, 1);
    [Stored] public float greyOffset = 0.2f;
    [Stored] public float radiusMultiplier = 1;

    // In radii of the planet.
    [Stored] public float innerRadius = 1.35f;
    [Stored] public float outerRadius = 1.85f;
    [Stored] public float tiling = 4;
    [Stored] public Color tintColor = Color.White;

    Texture? _gradient;
    Quaternion _tilt;

    protected override void OnStarted()
    {
        _tilt = Transform.LocalRotation;
        if (GetComponent<MeshRenderer>() is not { } renderer)
            return;

        if (!useTextureInstead)
            _gradient = GradientTexture.Mix(sourceColor1, sourceColor2, sourceColor3, greyOffset, GradientWidth);
        var picture = useTextureInstead ? ringsTexture : _gradient;
        renderer.Enabled = picture != null;
        renderer.Mesh = RingMesh.Shared;
        renderer.Values.SetTexture(Material.MainTextureId, picture);
        renderer.Values.SetFloat("_InnerRadius", innerRadius * radiusMultiplier);
        renderer.Values.SetFloat("_OuterRadius", outerRadius * radiusMultiplier);
        renderer.Values.SetFloat("_Tiling", tiling);
        renderer.Values.SetVector("_TintColor", (Vector4)tintColor);
    }

    /// <summary>The planet turns within them. Turned along, what is tilted would swing through the camera of whoever looks from nearby.</summary>
    protected override void OnLateUpdate() => Transform.LocalRotation = Quaternion.Inverse(Transform.Parent!.LocalRotation) * _tilt;

    protected override void OnDestroyed() => DestroyNow(_gradient);
}
