using System.Collections;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>Balls that mirror the sky around them, each more dimly than the one before.</summary>
public sealed class MirrorBalls : Behaviour, BlurResponse
{
    const int Balls = 5;
    const float Distance = 2.5f;

    static readonly int LevelId = NameHash.Of("_Level");

    /// <summary>Looks around from the middle.</summary>
    [Stored] Camera _eye;

    RenderTexture? _cube;

    public float GetBlurStrengthForMiplevel(int level, int maxLevels) => level == 0 ? 0 : 1 + level * 0.35f;

    protected override void OnStarted()
    {
        if (Shader.Find("mirror") is { } shader)
            StartRoutine(Look(shader));
    }

    protected override void OnDestroyed() => DestroyNow(_cube);

    IEnumerator Look(Shader shader)
    {
        var sky = SettingsAsset.Create<IblBakeSystem>();
        yield return sky.Bake(_eye, ["Default"], null);
        _cube = CubemapBlur.Blur(sky.AmbientCube, this);
        DestroyNow(sky);
        for (var i = 0; i < Balls; i++)
        {
            var ball = new SceneObject($"ball {i}");
            ball.Transform.SetParent(Transform, false);
            ball.Transform.LocalPosition = new Vector3((i - (Balls - 1) / 2f) * Distance, 0, 0);
            var renderer = ball.AddComponent<MeshRenderer>();
            (renderer.Mesh, renderer.SharedMaterial) = (Sphere.OfDetail(24), new Material(shader));
            renderer.Values.SetTexture(Material.MainTextureId, _cube);
            renderer.Values.SetFloat(LevelId, i * 1.4f);
        }
    }
}
