using System;
using System.Collections;

namespace Vantro.Client.UI;

/// <summary>Black over everything, and sound off.</summary>
public partial class ScreenManager
{
    public static void SetUIAudioEnabled(bool enabled)
    {
        if (MainUICamera != null && MainUICamera.GetComponent<AudioListener>() is { } listener)
            listener.Enabled = enabled;
    }

    /// <param name="resetBeforeFade">Begins from the other end, whatever is on the screen.</param>
    public static void FadeCameraToBlack(bool fadeToBlack, float duration, bool resetBeforeFade)
    {
        var manager = Instance;
        if (resetBeforeFade)
            manager._fadeToBlackImage.Color = fadeToBlack ? Color.Clear : Color.Black;
        manager.FadeTo(fadeToBlack ? 1 : 0, duration);
    }

    /// <summary>Black, then the callback, a while in the dark, and back.</summary>
    public static void FadeToBlackWithCallback(float fadeDuration, Action? callback, bool resetBeforeFade, float blackDuration) =>
        Instance.StartRoutine(Instance.FadeThroughBlack(fadeDuration, callback, resetBeforeFade, blackDuration));

    IEnumerator FadeThroughBlack(float fadeDuration, Action? callback, bool resetBeforeFade, float blackDuration)
    {
        if (resetBeforeFade)
            _fadeToBlackImage.Color = Color.Clear;
        FadeTo(1, fadeDuration);
        yield return fadeDuration;
        callback?.Invoke();
        yield return blackDuration;
        FadeTo(0, fadeDuration);
    }

    /// <summary>For as long as it is there it takes all clicks, so it goes with the last of its colour.</summary>
    void FadeTo(float alpha, float duration)
    {
        _fadeToBlackImage.SceneObject.SetActive(true);
        Tweens.Kill(_fadeToBlackImage);
        var fade = Tweens.Tint(_fadeToBlackImage, _fadeToBlackImage.Color.WithAlpha(alpha), duration);
        if (alpha == 0)
            fade.OnComplete(() => _fadeToBlackImage.SceneObject.SetActive(false));
    }
}
