using Vantro.Engine;

namespace Vantro.Client.ShadowVolumes;

/// <summary>
/// Shades what lies in the shadow of a <see cref="ShadowVolume"/>, for the camera on its object. The volumes count in the picture's alpha how often
/// the way to each point enters and leaves them, which is right as long as the camera itself stands in the light.
/// </summary>
public class ShadowVolumeRenderer : Behaviour
{
    const string SoftKeyword = "SOFT";

    static ShadowVolumeRenderer? instance;

    [Stored] bool renderShadows = true;
    [Stored] bool softShadows = true;

    CameraPass? _pass;

    /// <summary>That of the loaded scenes, or null.</summary>
    public static ShadowVolumeRenderer? Instance => instance != null ? instance : instance = Scenes.FindAny<ShadowVolumeRenderer>().OrNull();

    public ShadowVolumeMeshPool Pool { get; } = new();

    public bool RenderShadows
    {
        get => renderShadows;
        set => renderShadows = value;
    }

    public bool SoftShadows
    {
        get => softShadows;
        set
        {
            softShadows = value;
            _pass?.Material.SetKeyword(SoftKeyword, value);
        }
    }

    protected override void OnCreated()
    {
        if (Shader.Find("shadow-shade") is not { } shader)
            return;

        _pass = new CameraPass(CameraStage.BeforeTransparent, new Material(shader));
        GetComponent<Camera>()!.Passes.Add(_pass);
        SoftShadows = softShadows;
    }

    protected override void OnUpdate()
    {
        if (_pass != null)
            _pass.Enabled = renderShadows && Pool.Count > 0;
    }

    protected override void OnDestroyed()
    {
        Pool.Dispose();
        DestroyNow(_pass?.Material);
    }
}
