using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>What large screens have behind them: one picture of the scene, blurred and dark. The scene itself isn't drawn as long as one of them covers it.</summary>
public class CoveredScene : MonoSingleton<CoveredScene>
{
    const float BlurRadius = 0.7f;

    /// <summary>The share of the scene's light that is left.</summary>
    const float Light = 0.7f;

    /// <summary>Seconds in which the scene may not have been drawn again since it was covered. The last picture is as good then.</summary>
    const double Moment = 0.3;

    readonly CameraCapture _capture = new();
    readonly HashSet<ScreenBacking> _covers = [];
    Camera[] _cameras = [];
    double _uncovered = double.NegativeInfinity;

    /// <summary>When the window got another shape that the picture doesn't have yet.</summary>
    double? _resized;
    bool _isCovered;

    /// <summary>Null without anything to draw on.</summary>
    public Texture? Picture { get; private set; }

    /// <summary>Serves a scene that sleeps before the screen that may cover it has come.</summary>
    public void Remember()
    {
        if (_covers.Count > 0)
            return;

        _cameras = Camera.All.Where(static camera => camera.Target == null).ToArray();
        if (_cameras.Length > 0)
            TakePicture();
    }

    /// <summary>Takes the picture while the scene can still be seen.</summary>
    public void Prepare(ScreenBacking cover)
    {
        if (!_covers.Add(cover) || _covers.Count > 1)
            return;

        _cameras = Camera.All.Where(static camera => camera.Target == null).ToArray();
        if (_cameras.Length > 0 && (Picture == null || Clock.UnscaledTime - _uncovered > Moment))
            TakePicture();
    }

    public void Cover() => SetCovered(_isCovered = true);

    public void Uncover(ScreenBacking cover)
    {
        if (!_covers.Remove(cover) || _covers.Count > 0)
            return;

        SetCovered(_isCovered = false);
        _uncovered = Clock.UnscaledTime;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Screen.Resized += OnResized;
    }

    protected override void OnDisabled() => Screen.Resized -= OnResized;

    /// <summary>The scene is drawn for a moment, until it fits the new shape. One that sleeps can't be seen any more.</summary>
    protected override void OnUpdate()
    {
        if (_resized is not { } resized || Clock.UnscaledTime - resized < Moment)
            return;

        _resized = null;
        if (_covers.Count > 0 && _cameras.Length > 0 && Array.TrueForAll(_cameras, static camera => camera != null && camera.IsActiveAndEnabled))
            TakePicture();
        SetCovered(_isCovered);
        foreach (var cover in _covers)
            cover.Show(Picture);
    }

    protected override void OnDestroyed()
    {
        SetCovered(false);
        DestroyNow(Picture);
    }

    /// <summary>Takes it as one that doesn't change: the interface draws it only once.</summary>
    void TakePicture()
    {
        _capture.Capture(_cameras, DownsampleFactor.Six, BlurRadius, timeToBlur: 0, Light, capturedContrast: 1, disableWhenCaptured: false, antialiasedRenderTargets: false);
        _capture.Update();
        if (GraphicsDevice.Current is { } device && _capture.Result is RenderTexture blurred)
        {
            // A screen that is just going may still show the last one.
            if (Picture == null || (Picture.Width, Picture.Height) != (blurred.Width, blurred.Height))
                Picture = new Texture(blurred.Width, blurred.Height) { Name = "covered scene" };
            device.Read(blurred, Picture);
            Picture.Apply();
        }

        _capture.InvalidateResources();
    }

    void OnResized()
    {
        (_resized, _uncovered) = (Clock.UnscaledTime, double.NegativeInfinity);
        SetCovered(false);
    }

    void SetCovered(bool isCovered)
    {
        foreach (var camera in _cameras)
        {
            if (camera != null)
                camera.IsCovered = isCovered;
        }
    }
}
