using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.ShadowVolumes;

/// <summary>
/// Shades what lies in the shadow of a <see cref="ShadowVolume"/>, for the camera on its object. The volumes count in the picture's alpha how often
/// the way to each point enters and leaves them, which is right as long as the camera itself stands in the light.
/// </summary>
public class ShadowVolumeRenderer : Behaviour
{
    const string SoftKeyword = "SOFT";

    static readonly List<ShadowVolumeRenderer> s_all = [];

    [Stored] bool renderShadows = true;

    /// <summary>Where the player has chosen soft ones.</summary>
    [Stored] bool softShadows = true;

    CameraPass? _pass;

    /// <summary>The newest that is on, or null. That of the section before may still be there.</summary>
    public static ShadowVolumeRenderer? Instance => s_all.LastOrDefault();

    public ShadowVolumeMeshPool Pool { get; } = new();

    public bool RenderShadows
    {
        get => renderShadows && Quality.Shadows != ShadowQuality.Disable;
        set => renderShadows = value;
    }

    public bool SoftShadows
    {
        get => softShadows && Quality.Shadows == ShadowQuality.All;
        set => softShadows = value;
    }

    protected override void OnCreated()
    {
        if (Shader.Find("shadow-shade") is not { } shader)
            return;

        _pass = new CameraPass(CameraStage.BeforeTransparent, new Material(shader));
        GetComponent<Camera>()!.Passes.Add(_pass);
    }

    protected override void OnEnabled() => s_all.Add(this);

    protected override void OnDisabled() => s_all.Remove(this);

    protected override void OnUpdate()
    {
        if (_pass == null)
            return;

        _pass.Enabled = RenderShadows && Pool.Count > 0;
        _pass.Material.SetKeyword(SoftKeyword, SoftShadows);
    }

    protected override void OnDestroyed()
    {
        Pool.Dispose();
        if (_pass == null)
            return;

        GetComponent<Camera>()?.Passes.Remove(_pass);
        DestroyNow(_pass.Material);
    }
}
