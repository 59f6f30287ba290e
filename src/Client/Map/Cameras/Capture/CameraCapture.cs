using System;
using System.Collections;

namespace Vantro.Client.CameraController;

/// <summary>
/// Makes a blurred, darker picture of what some cameras see, for the back of a screen. It blurs within a short time, and clears again when the
/// screen goes. Its owner calls <see cref="Update"/> in each frame.
/// </summary>
public class CameraCapture : IDisposable
{
    const int Iterations = 8;

    Camera[] _cameras = [];
    bool _disableWhenCaptured;
    float _blurRadius;
    float _timeToBlur;
    float _blurElapsed;
    GaussianBlur? _blurrer;
    RenderTexture? _compositedCameraTex;
    float _sourceBlurRadius;
    float _targetBlurRadius;
    float _currentRadius;
    float _darkeningFactor;
    Color _sourceTint;
    Color _targetTint;
    bool _requestedCapture;
    bool _isUnblurring;
    Routine? _waitHandle;

    /// <summary>Null before the first capture, and after the last one is gone.</summary>
    public Texture? Result => _blurrer?.Result;

    /// <param name="timeToBlur">Seconds.</param>
    /// <param name="darkeningFactor">What is left of the light, from 0 to 1.</param>
    /// <param name="capturedContrast">Has no effect.</param>
    /// <param name="disableWhenCaptured">The cameras rest behind the finished picture. The player's settings may ask for it too.</param>
    public void Capture(Camera[] cameras, DownsampleFactor downsample, float blurRadius, float timeToBlur, float darkeningFactor,
        float capturedContrast, bool disableWhenCaptured, bool antialiasedRenderTargets)
    {
        Routines.Stop(_waitHandle);
        _waitHandle = null;
        InvalidateResources();

        var settings = GameSettingsManager.Instance;
        _disableWhenCaptured = disableWhenCaptured || settings.GetSetting<DisableCameraWhenBackgroundBlurredUserSetting>().Get();
        _timeToBlur = settings.GetSetting<CanInterpolateBlurredBackgroundUserSetting>().Get() ? timeToBlur : MathF.Min(timeToBlur, 0);
        (_cameras, _blurRadius, _darkeningFactor) = (cameras, blurRadius, darkeningFactor);

        var size = cameras[0].PixelRect.Size;
        _blurrer = new GaussianBlur(downsample, (int)size.X, (int)size.Y) { WriteAlphaOne = true };
        _compositedCameraTex = new RenderTexture(_blurrer.TargetWidth, _blurrer.TargetHeight, antialiasedRenderTargets ? 2 : 1) { Name = "captured cameras" };
        Blend(0, _blurRadius, Color.White, Grey);
    }

    public void Update()
    {
        if (!_requestedCapture || _blurrer == null || _compositedCameraTex == null)
            return;

        if (_blurElapsed < 1 && _timeToBlur >= 0)
            _blurElapsed = Math.Clamp(_blurElapsed + Clock.UnscaledDelta / MathF.Max(0.001f, _timeToBlur), 0, 1);
        _currentRadius = float.Lerp(_sourceBlurRadius, _targetBlurRadius, _blurElapsed);

        GraphicsDevice.Current?.Render(_cameras, _compositedCameraTex);
        _blurrer.TintColor = Color.Lerp(_sourceTint, _targetTint, _blurElapsed);
        _blurrer.Blur(_compositedCameraTex, Iterations, _currentRadius);
        if (_blurElapsed < 1)
            return;

        _requestedCapture = false;
        if (_disableWhenCaptured)
            SetCovered(true);
    }

    /// <summary>Clears the picture within the same time, and then lets go of it.</summary>
    public void Dispose()
    {
        if (_blurrer != null && !_isUnblurring)
            _waitHandle = WaitForUnBlur().RunApart();
    }

    public void InvalidateResources()
    {
        SetCovered(false);
        _blurrer?.Dispose();
        _blurrer = null;
        EngineObject.DestroyNow(_compositedCameraTex);
        _requestedCapture = _isUnblurring = _disableWhenCaptured = false;
    }

    Color Grey => new(_darkeningFactor, _darkeningFactor, _darkeningFactor);

    /// <summary>Sections switch their cameras on and off meanwhile, so that is left to them.</summary>
    void SetCovered(bool isCovered)
    {
        foreach (var camera in _cameras)
        {
            if (camera != null)
                camera.IsCovered = isCovered;
        }
    }

    /// <summary>Goes on from the blur that is shown now.</summary>
    void Blend(float fromRadius, float toRadius, Color fromTint, Color toTint)
    {
        (_sourceBlurRadius, _targetBlurRadius, _sourceTint, _targetTint) = (fromRadius, toRadius, fromTint, toTint);
        _blurElapsed = fromRadius == toRadius ? 0 : Math.Clamp((_currentRadius - fromRadius) / (toRadius - fromRadius), 0, 1);
        _requestedCapture = true;
    }

    IEnumerator WaitForUnBlur()
    {
        _isUnblurring = true;
        // The cameras have to see again what clears.
        SetCovered(false);
        Blend(_blurRadius, 0, Grey, Color.White);
        yield return Math.Clamp(_timeToBlur * (1 - _blurElapsed), 0, 1);
        _waitHandle = null;
        InvalidateResources();
    }
}
