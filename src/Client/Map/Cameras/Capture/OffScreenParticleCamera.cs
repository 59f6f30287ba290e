using System;

namespace Vantro.Client.CameraController;

/// <summary>Draws wide soft layers, such as clouds, with fewer pixels than the rest of what the camera on the same object sees.</summary>
public class OffScreenParticleCamera : Behaviour
{
    static readonly int HidesId = NameHash.Of("_Hides");
    static readonly int ThresholdId = NameHash.Of("_Threshold");

    /// <summary>Each bit is a layer.</summary>
    [Stored] int _downsampleLayers;

    /// <summary>The layers only add light. Otherwise they also hide what is behind them.</summary>
    [Stored] bool _additiveMode = true;
    [Stored] Factor _factor = Factor.Half;

    /// <summary>What differs by more than this share of its distance has an edge, which stays sharp.</summary>
    [Stored] float _depthThreshold = 0.005f;
    [Stored] OSPState _state = OSPState.Camera;

    Camera Camera => Beside(ref field);
    CameraPass? _pass;
    RenderTexture? _particles;

    /// <summary>What the width and height of the picture are divided by.</summary>
    public enum Factor
    {
        Full = 0,
        Half = 2,
        Quarter = 4,
        Eighth = 8
    }

    /// <summary>Who draws the layers.</summary>
    public enum OSPState
    {
        None = 0,

        /// <summary>The camera itself, with all pixels.</summary>
        Camera = 1,

        /// <summary>A pass of the camera, with fewer pixels.</summary>
        SecondCamera = 2,

        /// <inheritdoc cref="SecondCamera"/>
        CommandBuffer = 3
    }

    static SectionManager Sections => Hub.SectionManager;

    /// <summary>Helps developers: draws with fewer pixels, or with all again.</summary>
    public static void ToggleDownSample()
    {
        if (Scenes.FindAny<OffScreenParticleCamera>().OrNull() is not { } found)
            return;

        found._state = found._state == OSPState.Camera ? OSPState.CommandBuffer : OSPState.Camera;
        found.UpdateState();
    }

    public void UpdateState()
    {
        Camera.CullingMask = _state == OSPState.None ? Camera.CullingMask & ~_downsampleLayers : Camera.CullingMask | _downsampleLayers;
        Enabled = _state is OSPState.SecondCamera or OSPState.CommandBuffer;
    }

    protected override void OnCreated()
    {
        Sections.OnEnterSection += SectionManagerOnOnEnterSection;
        if (Shader.Find("apart") is { } shader)
        {
            _particles = new RenderTexture(1, 1, format: TextureFormat.RGBAHalf) { Name = "particles" };
            _pass = new CameraPass(CameraStage.AfterAll, new Material(shader)) { Source = _particles, Layers = _downsampleLayers };
            _pass.Material.Values.SetFloat(HidesId, _additiveMode ? 0 : 1);
            _pass.Material.Values.SetFloat(ThresholdId, _depthThreshold);
        }

        UpdateState();
    }

    protected override void OnEnabled()
    {
        if (_pass == null)
            return;

        Fit();
        Camera.Passes.Add(_pass);
    }

    protected override void OnLateUpdate() => Fit();

    protected override void OnDisabled()
    {
        if (_pass != null)
            Camera.Passes.Remove(_pass);
    }

    protected override void OnDestroyed()
    {
        DestroyNow(_pass?.Material);
        DestroyNow(_particles);
    }

    /// <summary>The window may have another size now.</summary>
    void Fit()
    {
        var size = Camera.PixelRect.Size / Camera.Viewport.Size / Math.Max((int)_factor, 1);
        var (width, height) = (Math.Max((int)size.X, 1), Math.Max((int)size.Y, 1));
        if (_particles != null && (_particles.Width, _particles.Height) != (width, height))
            _particles.Resize(width, height);
    }

    SectionManager.CheckFeedback SectionManagerOnOnEnterSection(SectionStatus status, SectionManager.SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionManager.SectionEnterPhases._04_SectionActivated && SectionSceneChangeController.IsNavigationSection(status.NextSection))
            UpdateState();
        return SectionManager.CheckFeedback.Ignore;
    }
}
