using System.Collections;

namespace Vantro.Client.Cinematic;

/// <summary>Lies over a storyboard that can be cut short: a button says so, and a tap anywhere or the back key does it.</summary>
public class SkipReveal : ViewController<StoryboardBase>
{
    [Stored] Button _skipAreaButton;
    [Stored] GenericButtonWidget _skipButton;
    [Stored] BackButtonViewController _back;
    [Stored] Animator? _animator;

    /// <summary>Seconds of the player's own time.</summary>
    [Stored] float _countdownToHideSkipButton = 6;

    static readonly int SkipButtonOn = NameHash.Of("SkipButtonOn");

    protected override void AboutToShow()
    {
        OnClick(_skipAreaButton, Skip);
        OnClick(_skipButton, Skip);
        Hear(ref _back.OnBackButtonClicked, OnBackKey);
    }

    /// <summary>Lets the button go after a while: then it is no longer worth it.</summary>
    public void StartCountdown() => StartRoutine(Countdown());

    IEnumerator Countdown()
    {
        for (var left = _countdownToHideSkipButton; left > 0; left -= Clock.UnscaledDelta)
            yield return null;
        _skipAreaButton.SceneObject.SetActive(false);
        _animator.SetBoolSafe(SkipButtonOn, false);
    }

    bool OnBackKey()
    {
        Skip();
        return false;
    }

    void Skip()
    {
        if (CanvasContext != null)
            CanvasContext.TrySkipSequence();
    }
}
