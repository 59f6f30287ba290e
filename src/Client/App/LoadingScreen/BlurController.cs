using System.Collections;
using System.Linq;

namespace Vantro.Orvex.LoadingScreen;

/// <summary>Fades a blurred picture in and out between the scene and the screens.</summary>
public class BlurController(float blurTime, int waitFrames, Material? material, CanvasGroupRuntimeSet? itemsToHide)
{
    const float _blurTarget = 1;
    const float _clearTarget = 0;

    static readonly int AlphaId = NameHash.Of("_Alpha");
    static readonly int GlobalBlurId = NameHash.Of("_GlobalBlur");

    CameraPass? _blitBlurToScreen;
    Camera? _blurred;
    float _blurTweenValue;
    float _blurTweenTarget;

    /// <summary>The game's time at the last tick: a change of sections looks only now and then, and must not wait longer for it.</summary>
    double _tickedAt;

    /// <summary>Shown in place of the blurred view.</summary>
    public Texture? TextureOverride { get; set; }

    public void SetBlur() => (_blurTweenTarget, _tickedAt) = (_blurTarget, Clock.Time);

    public void SetClear() => (_blurTweenTarget, _tickedAt) = (_clearTarget, Clock.Time);

    public bool IsClear() => _blurTweenTarget == _clearTarget;

    public bool IsTweeningBlur() => _blurTweenTarget == _blurTarget && _blurTweenValue != _blurTarget;

    public bool IsTweeningClear() => _blurTweenTarget == _clearTarget && _blurTweenValue != _clearTarget;

    public void ForceCompletion() => _blurTweenValue = _blurTarget;

    public void TickBlurTransition()
    {
        // Nobody waits for a blur that can't be seen.
        var step = blurTime > 0 && material != null ? (float)(Clock.Time - _tickedAt) / blurTime : 1;
        _tickedAt = Clock.Time;
        _blurTweenValue = _blurTweenValue < _blurTweenTarget
            ? System.Math.Min(_blurTweenValue + step, _blurTweenTarget)
            : System.Math.Max(_blurTweenValue - step, _blurTweenTarget);

        if (itemsToHide != null)
        {
            foreach (var group in itemsToHide.Items)
                group.Alpha = 1 - _blurTweenValue;
        }

        if (material == null)
            return;

        material.Values.SetFloat(AlphaId, _blurTweenValue);
        SetBlurClearCamera(_blurTweenValue != _clearTarget);
    }

    public IEnumerator RemoveBlur()
    {
        for (var i = 0; i < waitFrames; i++)
            yield return null;

        _tickedAt = Clock.Time;
        while (IsTweeningClear())
        {
            TickBlurTransition();
            yield return null;
        }
    }

    public void Dispose()
    {
        SetBlurClearCamera(false);
        _blitBlurToScreen = null;
    }

    /// <summary>The camera that draws last lays it over what all have drawn. Another one may do so in the next frame.</summary>
    void SetBlurClearCamera(bool enabled)
    {
        if (_blurred != null && _blitBlurToScreen != null)
            _blurred.Passes.Remove(_blitBlurToScreen);
        _blurred = enabled ? Camera.All.LastOrDefault(static camera => camera.Target == null) : null;
        if (_blurred == null)
            return;

        _blitBlurToScreen ??= new CameraPass(CameraStage.AfterAll, material!);
        _blitBlurToScreen.Source = TextureOverride == null ? Shader.Globals.GetTexture(GlobalBlurId) : TextureOverride;
        _blurred.Passes.Add(_blitBlurToScreen);
    }
}
