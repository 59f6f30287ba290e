using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Draws what the camera on the same object sees into a picture of its own.</summary>
public class TextureProvider : Behaviour
{
    /// <summary>Seconds between two pictures where the processor draws them.</summary>
    const double SparingInterval = 0.1;

    /// <summary>The picture's size in pixels.</summary>
    [Stored] Vector2 _textureSizeOverride = new(512, 256);

    CameraPass? _pass;
    double _drawn;

    public bool CaptureEveryFrame { get; set; }

    /// <summary>Draws only when it is asked to.</summary>
    public Camera Camera => Beside(ref field);

    public RenderTexture Target { get => Late.Of(field); private set; }

    /// <summary>Runs over each picture.</summary>
    public Material PostProcessing
    {
        set
        {
            if (_pass == null)
                Camera.Passes.Add(_pass = new CameraPass(CameraStage.AfterAll, value));
            _pass.Material = value;
        }
    }

    /// <summary>Whoever shows the picture sees it in the new size at once.</summary>
    public void SetTextureSizeOverride(Vector2 size)
    {
        if ((int)size.X < 1 || (int)size.Y < 1 || ((int)size.X, (int)size.Y) == (Target.Width, Target.Height))
            return;

        Target.Resize((int)size.X, (int)size.Y);
        if (CaptureEveryFrame)
            ProcessFrame();
    }

    /// <summary>Draws the picture now.</summary>
    public void ProcessFrame()
    {
        _drawn = Clock.UnscaledTime;
        GraphicsDevice.Current?.Render(Camera);
    }

    protected override void OnCreated()
    {
        Target = new RenderTexture((int)_textureSizeOverride.X, (int)_textureSizeOverride.Y) { Name = $"{Name} (TextureProvider)" };
        (Camera.Enabled, Camera.Target) = (false, Target);
    }

    protected override void OnLateUpdate()
    {
        if (CaptureEveryFrame && (Quality.SceneScale >= 1 || Clock.UnscaledTime - _drawn >= SparingInterval))
            ProcessFrame();
    }

    protected override void OnDestroyed() => DestroyNow(Target);
}
