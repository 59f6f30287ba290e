/// <summary>Posts a game event with each click on its button that counts.</summary>
public class HashEventButtonTrigger : Behaviour
{
    [Stored] bool _eventTriggerActive = true;
    [Stored] HashedGameEvent _eventToListenTo = new();

    /// <summary>
    /// Looked up in OnStarted; stays null on an object without such a listener, and then no click
    /// posts.
    /// </summary>
    SemaphoreButtonListener? _theButton;
    object? _callbackData;

    /// <summary>
    /// Gates only OnClick. The subscription stays, so switching back on works at once.
    /// </summary>
    public void SetTriggerActive(bool active) => _eventTriggerActive = active;
    public void SetEvent(HashedGameEvent newEvent) => _eventToListenTo = newEvent;
    /// <summary>
    /// Kept after a click, so the same data goes with later posts until it is replaced.
    /// </summary>
    public void SetCallbackData(object? newData) => _callbackData = newData;

    protected override void OnStarted()
    {
        _theButton = GetComponent<SemaphoreButtonListener>();
        if (_theButton != null)
            _theButton.SubscribeToEvent(OnClick);
    }

    protected override void OnDestroyed()
    {
        if (_theButton != null)
            _theButton.UnsubscribeFromEvent(OnClick);
    }

    void OnClick()
    {
        if (_eventTriggerActive)
            _eventToListenTo.Post(_callbackData);
    }
}
