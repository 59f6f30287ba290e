namespace Vantro.Client.Utils;

/// <summary>An element of the user interface that tells when it has been pressed for a while.</summary>
public class TouchAndHoldUI : Behaviour, IPointerDownHandler, IPointerUpHandler
{
    /// <summary>Seconds that the finger has to rest.</summary>
    [Stored] public float HoldDuration = 0.5f;

    [Stored(Optional = true)] EngineEvent<MouseButton> _onButtonHeld = new();
    [Stored(Optional = true)] EngineEvent _onButtonUp = new();

    double _startedTime;
    bool _pressed;
    MouseButton _button;

    /// <summary>Once a press, with the button that is held.</summary>
    public EngineEvent<MouseButton> OnButtonHeld => _onButtonHeld;
    public EngineEvent OnButtonUp => _onButtonUp;

    public void OnPointerDown(PointerEvent e)
    {
        _startedTime = Clock.Time;
        _button = e.Button;
        _pressed = true;
    }

    public void OnPointerUp(PointerEvent e)
    {
        _pressed = false;
        OnButtonUp.Invoke();
    }

    protected override void OnUpdate()
    {
        if (!_pressed || Clock.Time - _startedTime < HoldDuration)
            return;

        _pressed = false;
        OnButtonHeld.Invoke(_button);
    }
}
