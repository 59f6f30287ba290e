/*
 * Posts a game event when a button is clicked or changes its busy state, so that audio mappings
 * can answer it. OnCreated finds the button and subscribes; the public trigger methods can also be
 * called from outside, which is the only way to the press event here. All of them end in Trigger,
 * which posts only what is enabled.
 */
namespace Vantro.Client.Audio;

/// <summary>Tells in game events what happens to a button, so that it can be heard.</summary>
public class ButtonAudioTrigger : Behaviour
{
    /// <summary>Taken from the same object when neither is named.</summary>
    [Stored(Optional = true)] Button? _simpleButton;
    [Stored(Optional = true)] SemaphoreButtonListener? _semaphoreButton;

    /// <summary>
    /// By default only the click is enabled; press and both busy events stay silent until their
    /// data says otherwise.
    /// </summary>
    [Stored] GameEventData _pressEvent = new(false, GameEvents.UI_BUTTON_PRIMARY_ON_PRESS);
    [Stored] GameEventData _clickEvent = new(true, GameEvents.UI_BUTTON_PRIMARY_ON_CLICK);
    [Stored] GameEventData _busyEnabledEvent = new(false, GameEvents.UI_BUTTON_PRIMARY_ON_BUSY_ENABLED);

    // The number of another button, and mappings rely on it.
    [Stored] GameEventData _busyDisabledEvent = new(false, GameEvents.UI_BUTTON_PREMIUM_ON_BUSY_DISABLED);

    public void TriggerPressEvent() => Trigger(_pressEvent);
    public void TriggerClickEvent() => Trigger(_clickEvent);
    public void TriggerBusyEnabledEvent() => Trigger(_busyEnabledEvent);
    public void TriggerBusyDisabledEvent() => Trigger(_busyDisabledEvent);

    protected override void OnCreated()
    {
        // A semaphore listener on the object wins: the plain button is looked for only when there
        // is none. A named button of either kind stops the search.
        if (_simpleButton == null && _semaphoreButton == null && (_semaphoreButton = GetComponent<SemaphoreButtonListener>()) == null)
            _simpleButton = GetComponent<Button>();

        if (_simpleButton != null)
            _simpleButton.Clicked.Add(TriggerClickEvent);
        if (_semaphoreButton == null)
            return;
        _semaphoreButton.SubscribeToEvent(TriggerClickEvent);
        // Only the semaphore listener reports busy states, so a plain button gives clicks alone.
        _semaphoreButton.onBusy.Add(OnBusy);
    }

    void OnBusy(bool isBusy)
    {
        if (isBusy)
            TriggerBusyEnabledEvent();
        else
            TriggerBusyDisabledEvent();
    }

    void Trigger(GameEventData data)
    {
        if (data.Enabled)
            data.EventId.Post(SceneObject);
    }

    public class GameEventData
    {
        /// <summary>
        /// Read at each trigger, so a change takes effect from the next one.
        /// </summary>
        [Stored] public bool Enabled;
        [Stored] public HashedGameEvent EventId = new();

        public GameEventData()
        {
        }

        internal GameEventData(bool enabled, GameEvents eventId) => (Enabled, EventId) = (enabled, new(eventId));
    }
}
