using System;

namespace Vantro.Client.UI;

/// <summary>Fades a cover over something in while that loads.</summary>
public class AnimationController : Behaviour
{
    const float FadeTime = 0.05f;

    [Stored] CanvasGroup _group;
    [Stored] SceneObject _objectToAnimate;

    public void SubscribeToLoad(ref Action? loadingBeginAction, ref Action? loadingEndAction)
    {
        loadingBeginAction += OnLoadBegin;
        loadingEndAction += OnLoadFinished;
    }

    public void UnsubscribeFromLoad(ref Action? loadingBeginAction, ref Action? loadingEndAction)
    {
        loadingBeginAction -= OnLoadBegin;
        loadingEndAction -= OnLoadFinished;
    }

    void OnLoadBegin()
    {
        SceneObject.SetActive(true);
        _objectToAnimate.SetActive(true);
        Fade(1);
    }

    void OnLoadFinished() => Fade(0).OnComplete(Reset);

    void Reset()
    {
        _group.Alpha = 0;
        _objectToAnimate.SetActive(false);
        SceneObject.SetActive(false);
    }

    Tween Fade(float opacity)
    {
        Tweens.Kill(_group);
        return Tweens.Fade(_group, opacity, FadeTime);
    }
}
