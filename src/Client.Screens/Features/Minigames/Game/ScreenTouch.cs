namespace Vantro.Orvex.Minigames.Game;

/// <summary>Lies behind all that can be pressed: a tap there takes back what the player has aimed at.</summary>
public class ScreenTouch : Behaviour, IPointerClickHandler
{
    bool _canTouchScreen;

    protected override void OnStarted() => MinigameEvents.AimTargetSelectedEvent += EnableTouch;

    public void EnableTouch(RectTransform targetTransform, int id) => _canTouchScreen = true;

    public void OnPointerClick(PointerEvent e)
    {
        if (!_canTouchScreen || !GameManager.Instance.IsPlaying())
            return;
        _canTouchScreen = false;
        MinigameEvents.TriggerScreenTouched();
    }
}
