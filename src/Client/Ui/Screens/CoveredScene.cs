#nullable enable
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.CameraController;
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>What large screens have behind them: one picture of the scene, blurred and dark. The scene itself isn't drawn as long as one of them covers it.</summary>
public class CoveredScene : MonoSingleton<CoveredScene>
{
    const float BlurRadius = 0.7f;

    /// <summary>The share of the scene's light that is left.</summary>
    const float Light = 0.7f;

    readonly CameraCapture _capture = new();
    readonly HashSet<ScreenBacking> _covers = [];

    /// <summary>Null without anything to draw on.</summary>
    public Texture? Picture { get; private set; }

    public void Cover(ScreenBacking cover)
    {
        if (!_covers.Add(cover) || _covers.Count > 1)
            return;

        var cameras = Camera.All.Where(static camera => camera.Target == null).ToArray();
        if (cameras.Length == 0)
            return;

        _capture.Capture(cameras, DownsampleFactor.Six, BlurRadius, timeToBlur: 0, Light, capturedContrast: 1, disableWhenCaptured: true, antialiasedRenderTargets: false);
        _capture.Update();
        Keep();
    }

    public void Uncover(ScreenBacking cover)
    {
        if (_covers.Remove(cover) && _covers.Count == 0)
            _capture.Dispose();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _capture.InvalidateResources();
        DestroyNow(Picture);
    }

    /// <summary>As a picture that doesn't change, the interface draws it only once.</summary>
    void Keep()
    {
        if (GraphicsDevice.Current is not { } device || _capture.Result is not RenderTexture blurred)
            return;

        DestroyNow(Picture);
        Picture = new Texture(blurred.Width, blurred.Height) { Name = "covered scene" };
        device.Read(blurred, Picture);
        Picture.Apply(release: true);
    }
}
