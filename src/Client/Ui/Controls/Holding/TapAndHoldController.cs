namespace Vantro.Client.UI;

/// <summary>Tells once when it has been pressed for long enough. The animator shows how the time runs.</summary>
public class TapAndHoldController : Behaviour, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    static readonly int StartTrigger = NameHash.Of("TapAndHold.StartTrigger");
    static readonly int CompleteTrigger = NameHash.Of("TapAndHold.CompleteTrigger");
    static readonly int CancelTrigger = NameHash.Of("TapAndHold.CancelTrigger");
    static readonly int HoldAnimationSpeed = NameHash.Of("TapAndHold.HoldAnimationSpeed");

    /// <summary>Seconds, whatever the game's own time does.</summary>
    [Stored] float _holdTime = 0.5f;

    /// <summary>The release after a hold is no click.</summary>
    [Stored] bool _disableClickAfterHoldCompleted = true;
    [Stored] Animator _animator;

    bool _pressed;
    bool _completed;
    double _startTime;

    /// <summary>A handler is held once.</summary>
    public HubEvent OnHoldCompleted;

    protected override void OnCreated()
    {
        // A clip of one second lasts as long as the hold.
        if (_holdTime != 0 && _animator.ContainsParameter(HoldAnimationSpeed))
            _animator.SetFloatWrapper(HoldAnimationSpeed, 1 / _holdTime);
    }

    protected override void OnUpdate()
    {
        if (!_pressed || _completed || _startTime + _holdTime > Clock.UnscaledTime)
            return;

        _completed = true;
        _animator.SetTriggerSafe(CompleteTrigger);
        OnHoldCompleted.Raise();
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Button != MouseButton.Left)
            return;

        (_pressed, _completed, _startTime) = (true, false, Clock.UnscaledTime);
        Trigger(StartTrigger);
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!_pressed)
            return;

        _pressed = false;
        if (!_completed)
            Trigger(CancelTrigger);
        else if (_disableClickAfterHoldCompleted)
            e.EligibleForClick = false;
    }

    public void OnPointerExit(PointerEvent e) => Cancel();

    public void Cancel()
    {
        if (!_pressed)
            return;

        _pressed = false;
        Trigger(CancelTrigger);
    }

    /// <summary>A trigger that still waits would come after it.</summary>
    void Trigger(int trigger)
    {
        _animator.ResetTriggerSafe(StartTrigger);
        _animator.ResetTriggerSafe(CompleteTrigger);
        _animator.ResetTriggerSafe(CancelTrigger);
        _animator.SetTriggerSafe(trigger);
    }
}
