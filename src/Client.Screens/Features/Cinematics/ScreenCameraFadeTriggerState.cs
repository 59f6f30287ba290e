namespace Vantro.Client.Cinematic;

/// <summary>Fades to black, or back.</summary>
public class ScreenCameraFadeTriggerState : TimedState
{
    [Stored] bool _toBlack;

    /// <summary>Seconds that the fade takes.</summary>
    [Stored] float _duration = 0.3f;

    bool _isBlack;

    protected override bool TryTrigger()
    {
        ScreenManager.FadeCameraToBlack(_toBlack, _duration, false);
        _isBlack = _toBlack;
        return true;
    }

    /// <summary>Whoever leaves in the dark doesn't stay in it.</summary>
    public override void ResetStoryboard()
    {
        if (_isBlack)
            ScreenManager.FadeCameraToBlack(false, 0, false);
        _isBlack = false;
    }
}
